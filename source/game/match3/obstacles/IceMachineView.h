#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"
#include "engine/drawing/Picture.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/match3/input/Directions.h"

#include <deque>
#include <functional>

class Animator;
class SpriteRenderer;

namespace Match3
{
// How an ice machine looks along one axis: a crusher that eats its strip of ice, cell by cell.
class IceMachineView : public Component
{
public:
    enum class AnimationState
    {
        NONE,
        IDLE,
        HIT,
        MATCH,
        DONE
    };

    void Show(int width, int height, Directions direction);
    void Hide() { GetObject().SetActive(false); }
    // After the shrinks that were asked for before. Without an action, it is the last one.
    void Shrink(float amount, std::function<void()> action);

    template <class Owner, class Callback>
    void AddOnMatchListener(Owner* owner, Callback callback)
    {
        AddListener(AnimationState::MATCH, owner, callback);
    }
    template <class Owner, class Callback>
    void AddFinishListener(Owner* owner, Callback callback)
    {
        AddListener(AnimationState::DONE, owner, callback);
    }

protected:
    Asset<Template> _onHitEffectPrefab;

    virtual void CreateOnHitParticles(Directions direction);

private:
    struct ShrinkStep
    {
        float Amount = 0;
        std::function<void()> Action;
    };

    bool _isHorizontal = false;
    float _shrinkTime = 0.25f;
    Ref<SpriteRenderer> _crusherRend;
    Ref<SpriteRenderer> _iceRend;
    Asset<Picture> _mirroredSprite; // of the crusher, for LEFT and DOWN
    Ref<Object> _exhaustTransform;  // at the crusher's mouth
    Ref<Animator> _animator;
    Directions _direction = Directions::NONE;
    std::deque<ShrinkStep> _shrinks;
    RoutineHandle _running;

    template <class Owner, class Callback>
    void AddListener(AnimationState state, Owner* owner, Callback callback)
    {
        Get<Common::AnimatorStateHandler>()->AddListener(static_cast<int>(state), owner, callback);
    }
    float GetLength() const;
    void SetLength(float cells); // from the crusher's cell on
    Routine RunShrinks();
    Routine AnimateShrink(float amount);

    FIELDS(_onHitEffectPrefab, _isHorizontal, _shrinkTime, _crusherRend, _iceRend, _mirroredSprite, _exhaustTransform,
           _animator)
};
}
