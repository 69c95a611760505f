#pragma once

#include "Card.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/Collider.h"
#include "game/common/animation/AnimatorStateHandler.h"

namespace Solitaire
{
// Shows the side of a card that lies up, and turns it over: the picture changes while the card stands on its edge.
class CardView : public Component
{
public:
    enum class AnimationState
    {
        NONE,
        FLIP_SHRINKING,
        FLIP_EXPANDING
    };

    Solitaire::Card& GetCard() const { return *_card; }
    const Collider& GetCollider() const { return *_collider; }
    bool IsFaceUp() const { return _faceUp; }

    void UpdateView();
    void Refuse();                         // it doesn't fit, and says so
    void ForceFaceUp() { _faceUp = true; } // without turning
    void SetSprite(const Asset<Picture>& sprite) { _spriteRenderer->Sprite = sprite; }
    SpriteRenderer& AddOverlay(const Asset<Picture>& sprite) const;
    void SetVisible(bool visible) const;
    void SetOrderInLayer(int order) const; // also of what lies on the card
    int GetSortingOrder() const { return _spriteRenderer->Order; }

    void OnStarted() override;
    void Update() override;

private:
    Ref<Solitaire::Card> _card;
    Ref<SpriteRenderer> _spriteRenderer;
    Ref<Animator> _animator;
    Ref<Common::AnimatorStateHandler> _animatorStateHandler;
    Ref<Collider> _collider;
    bool _faceUp = false;

    void OnFlipped();

    FIELDS(_card, _spriteRenderer, _animator, _animatorStateHandler, _collider)
    WATCH(_faceUp)
};
NAMES(CardView::AnimationState, NONE, FLIP_SHRINKING, FLIP_EXPANDING)
}
