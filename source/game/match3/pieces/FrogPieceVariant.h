#pragma once

#include "MoveStateChangePieceVariant.h"

class Animator;

namespace Match3
{
class Obstacle;
class Tile;

// Nothing hits it; it is collected at the bottom of the board. After each move it leaps up by one tile, unless something
// below it is about to clear.
class FrogPieceVariant : public MoveStateChangePieceVariant
{
public:
    enum class ActionState
    {
        NONE,
        MOVE_MADE, // the move has to settle first
        DO_JUMP,   // as soon as the piece above is ready
        IS_JUMPING,
        MATCHING
    };

    bool IsValidMatch(Match3::PieceType) const override { return _currState == ActionState::MATCHING; }
    bool CanBeHit() const override { return false; }
    VariantExplodeAnimationSystem* GetVariantExplodeAnimationSystem() override;
    void OnSwapped(bool forceSwap) override;
    void OnReachedRest() override;
    void OnFalling() override { _didFall = true; }

    void OnCreated() override;
    void OnStarted() override;
    void Update() override;

protected:
    void OnMoveComplete(Match3::Piece* movedPiece, Match3::Piece* swappedPiece, Match3::PieceType) override;
    bool CanInitiateTransition() const override { return true; }

private:
    static constexpr const char* JUMP_TRIGGER_NAME = "JUMP";
    enum class JumpStatus
    {
        START,
        CANCEL,
        WAIT
    };

    Ref<Animator> _animator;
    ActionState _currState = ActionState::NONE;
    bool _wasSwapped = false; // by the player, in this move
    bool _didFall = false;    // since the last move
    BoardPos _prevBoardPos;

    void CheckForMatch();
    void UpdateJumpStates();
    void Advance(JumpStatus status, ActionState next);
    JumpStatus CanInitiateJump(const Match3::Piece* masterPiece, bool masterPieceWasForming) const;
    std::optional<JumpStatus> JudgeTileBelow(Tile& tile) const; // none: it depends on those further down
    static std::optional<JumpStatus> JudgeObstacleBelow(Obstacle& obstacle);
    JumpStatus CanDoJump(const Tile* above) const;
    void DoJump(Tile& above);

    FIELDS_OF(MoveStateChangePieceVariant)
    WATCH(_currState)
};
NAMES(FrogPieceVariant::ActionState, NONE, MOVE_MADE, DO_JUMP, IS_JUMPING, MATCHING)
}
