/*
 * Keeps its progress in one number: the hits taken are _numHits less HitsRemaining, so setting
 * HitsRemaining back to _numHits makes the lantern whole again. The base supplies the end of the
 * move, the animator the end of an animation.
 */
#pragma once

#include "MoveStateChangePieceVariant.h"
#include "engine/drawing/Picture.h"

class Animator;
class SpriteRenderer;

namespace Match3
{
// Needs all its hits within one move; else it goes out again.
class LanternPieceVariant : public MoveStateChangePieceVariant
{
public:
    // HIT and REVERT double as animator triggers through NameOf, and as state ids for
    // AnimatorStateHandler, so names and values have to fit the animator.
    enum class AnimationState
    {
        NONE,
        HIT,
        REVERT
    };

    void OnSelected() override { HitsRemaining = _numHits; }
    bool CanBeHit() const override { return HitsRemaining > 0; }
    bool HasBeenHit() const override { return HitsRemaining < _numHits; }
    bool OnMatched(int numHits, Referable* source, const SharedMatch& match) override;

    void OnCreated() override;
    void Update() override;

protected:
    void OnMoveComplete(Match3::Piece* movedPiece, Match3::Piece* swappedPiece, Match3::PieceType) override;

private:
    int _numHits = 2;
    std::vector<Asset<Picture>> _visualsList; // whole, after one hit, ...
    Asset<Template> _onMatchedEffectPrefab;
    Ref<SpriteRenderer> _rend;
    Ref<Animator> _animator;
    // When set, ShowHitsTaken leaves the sprite alone.
    bool _changeSpriteThroughAnimation = false;
    bool _isMatching = false; // the hit is still to be seen

    void ShowHitsTaken();
    void OnHitShown();
    void OnReverted();

    FIELDS_OF(MoveStateChangePieceVariant, _numHits, _visualsList, _onMatchedEffectPrefab,
              _changeSpriteThroughAnimation)
};
NAMES(LanternPieceVariant::AnimationState, NONE, HIT, REVERT)
}
