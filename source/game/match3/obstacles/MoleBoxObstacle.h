#pragma once

#include "Obstacle.h"

class Animator;

namespace Match3
{
class MolePiece;
class Piece;

// A box of moles. Each hit sends the next one down; after a move that left the box alone, the last one comes up again.
class MoleBoxObstacle : public Obstacle
{
public:
    enum class ActionState
    {
        NONE,
        HIT,      // a mole is on its way down
        MATCHING, // none is left
        REVERT    // one will come up as soon as the move's pieces have settled
    };

    void SetObstacleType(ObstacleType obstacle) override;
    bool BlocksFalling() const override { return true; }
    bool DoesDevalueHelicopterMultiTarget() const override { return false; }
    bool DrawsHelicoptersToWeakest() const override { return true; }
    void OnHit(int numHits) override;
    void OnMatch() override;

    void Update() override;

private:
    std::vector<Ref<Object>> _molePieceTransforms; // where they sit; they are hit in this order
    Asset<Template> _molePiecePrefab;
    Ref<Animator> _animator;
    Asset<Template> _onMatchedEffectPrefab;
    std::vector<Ref<MolePiece>> _moles;
    ActionState _actionState = ActionState::NONE;
    std::size_t _hitIndex = 0; // so many are down
    Ref<Piece> _movedPiece;
    Ref<Piece> _swappedPiece;

    void OnMoleMatched();
    void OnMoleHideComplete();
    void OnMoveComplete(Piece* movedPiece, Piece* swappedPiece, PieceType swappedPieceType);
    bool CanRevert() const;
    void Revert();

    FIELDS_OF(Obstacle, _molePieceTransforms, _molePiecePrefab, _animator, _onMatchedEffectPrefab)
    WATCH(_actionState, _hitIndex)
};
NAMES(MoleBoxObstacle::ActionState, NONE, HIT, MATCHING, REVERT)
}
