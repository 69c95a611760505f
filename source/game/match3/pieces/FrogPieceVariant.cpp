/*
 * Collects the frog at the bottom of the board and makes it leap one tile up after a move.
 * OnMoveComplete starts the cycle at MOVE_MADE; Update then drives it through DO_JUMP and
 * IS_JUMPING back to NONE. Each check answers START, WAIT or CANCEL: go on, ask again next frame,
 * or give up until another move. The bottom is tested before the leap in every frame, and a frog
 * being collected is in MATCHING, where no leap goes on.
 */
#include "FrogPieceVariant.h"

#include "FrogExplodeAnimationSystem.h"
#include "Piece.h"
#include "engine/animation/Animator.h"
#include "engine/world/Template.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/obstacles/HelperObstacle.h"
#include "game/match3/powerups/BurstsDataManager.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::FrogPieceVariant)

namespace Match3
{
namespace
{
bool HoldsFrog(const Tile& tile)
{
    return tile.Piece && tile.Piece->GetPieceType() == PieceType::FROG;
}

// Will the helicopters on their way clear it?
template <class T>
bool IsDoomed(T& target, int hitsRemaining)
{
    // Two hits left and one helicopter is not enough; two helicopters are. The first test matters
    // at zero hits left, where no helicopters at all would otherwise pass.
    const int helicopters = BurstsDataManager::Instance->GetNumHelicoptersTargeting(&target);
    return helicopters >= 1 && helicopters >= hitsRemaining;
}
}

void FrogPieceVariant::OnCreated()
{
    PieceVariant::OnCreated();
    _animator = Get<Animator>();
}

void FrogPieceVariant::OnStarted()
{
    // Gives the first completed move a row to compare with.
    if (Piece->Tile)
        _prevBoardPos = Piece->Tile->BoardPos;
    MoveStateChangePieceVariant::OnStarted();
}

void FrogPieceVariant::Update()
{
    if (!Piece->Tile)
        return;
    CheckForMatch();
    UpdateJumpStates();
}

// --- Where it was ---------------------------------------------------------------------------------------------------

void FrogPieceVariant::OnSwapped(bool forceSwap)
{
    if (!Piece->Tile)
        return;
    // Once the player has swapped the frog, a later forced swap does not clear the flag;
    // OnMoveComplete does.
    _wasSwapped = _wasSwapped || !forceSwap;
    _prevBoardPos = Piece->Tile->BoardPos;
}

void FrogPieceVariant::OnReachedRest()
{
    // After a player's swap the recorded position is kept, so OnMoveComplete can still see that
    // the frog went down.
    if (!_wasSwapped && Piece->Tile)
        _prevBoardPos = Piece->Tile->BoardPos;
}

void FrogPieceVariant::OnMoveComplete(Match3::Piece* movedPiece, Match3::Piece* swappedPiece, Match3::PieceType)
{
    if (_currState != ActionState::NONE || !Piece->Tile || Piece->IsLocked())
        return;
    const BoardPos pos = Piece->Tile->BoardPos;
    // The flag is cleared whichever way the test goes. Rows count upwards: swapped at row 5 and
    // now at row 4, the frog was moved down and stays there.
    const bool wasMovedDown = std::exchange(_wasSwapped, false) && pos.Y < _prevBoardPos.Y;
    _prevBoardPos = pos;
    if (wasMovedDown) // the player's move is not undone
        return;
    // Only falls after this point count; one of them makes CanInitiateJump cancel.
    _didFall = false;
    Remember(movedPiece, swappedPiece);
    _currState = ActionState::MOVE_MADE;
}

// --- At the bottom --------------------------------------------------------------------------------------------------

void FrogPieceVariant::CheckForMatch()
{
    if (!Piece->IsInteractable() || Piece->IsLocked() || !Board::Instance->IsAtBottom(Piece->Tile->BoardPos))
        return;
    // IsValidMatch is true only in MATCHING, so the state is set before the piece is broken. If
    // the piece is not consumed, the old state returns and a leap under way is not lost.
    const ActionState before = std::exchange(_currState, ActionState::MATCHING);
    Piece->OnBroken(false, Match3::PieceType::NONE, nullptr, nullptr);
    if (!Piece->IsBeingConsumed()) // honey may still hold it
        _currState = before;
}

VariantExplodeAnimationSystem* FrogPieceVariant::GetVariantExplodeAnimationSystem()
{
    const Asset<Template>& prefab = GameModeBase::Instance->GameSettings->FrogExplodeAnimationSystemPrefab;
    if (!prefab)
        return nullptr;
    const Vector2 place = GetObject().GetPosition();
    auto* system = Object::Create(*prefab, place, &Piece->GetObject()).Get<FrogExplodeAnimationSystem>();
    system->SetUp(place);
    return system;
}

// --- The leap -------------------------------------------------------------------------------------------------------

void FrogPieceVariant::UpdateJumpStates()
{
    Tile* above = Board::Instance->GetTileAbove(*Piece->Tile);
    switch (_currState)
    {
    case ActionState::IS_JUMPING:
        // The leap is over once the piece can be used again, or has begun to fall instead.
        if (Piece->IsInteractable() || Piece->IsFalling())
            _currState = ActionState::NONE;
        break;
    case ActionState::DO_JUMP:
        // START is dealt with here because DoJump sets the next state itself; Advance is left with
        // waiting and cancelling.
        if (const JumpStatus status = CanDoJump(above); status == JumpStatus::START)
            DoJump(*above);
        else
            Advance(status, ActionState::IS_JUMPING);
        break;
    case ActionState::MOVE_MADE:
        Advance(CanInitiateJump(_movedPiece, _movedPieceWasForming), ActionState::DO_JUMP);
        break;
    default: break;
    }
}

void FrogPieceVariant::Advance(JumpStatus status, ActionState next)
{
    if (status == JumpStatus::START)
        _currState = next;
    // WAIT changes nothing, so the same question is put again in the next frame.
    if (status != JumpStatus::CANCEL)
        return;
    _didFall = false;
    _currState = ActionState::NONE;
}

FrogPieceVariant::JumpStatus FrogPieceVariant::CanInitiateJump(const Match3::Piece* masterPiece,
                                                               bool masterPieceWasForming) const
{
    if (_didFall)
        return JumpStatus::CANCEL;
    // The moved piece has to finish first: forming its powerup if it was doing so, otherwise
    // coming to rest.
    if (masterPiece && (masterPieceWasForming ? masterPiece->IsFormingPowerup() : !masterPiece->IsAtRest()))
        return JumpStatus::WAIT;

    Tile* above = Board::Instance->GetTileAbove(*Piece->Tile);
    // These will not pass by waiting, so the leap is dropped. A gem or helicopter on its way to
    // the tile is only waited for.
    if (!above || above->IsMissingTile || HoldsFrog(*above))
        return JumpStatus::CANCEL;
    if (above->IsClaimedByFlyingGem || BurstsDataManager::Instance->ContainsHelicopterTarget(above))
        return JumpStatus::WAIT;
    if (const Obstacle* top = above->GetObstacleOnTop(); top && top->BlocksFalling())
        return JumpStatus::CANCEL;

    const BoardPos pos = Piece->Tile->BoardPos;
    // Looks down the column to row 0, past missing tiles, until one tile gives a verdict. A frog
    // at row 3 asks rows 2, 1 and 0; if none objects, or it is at row 0 already, it may leap.
    for (int row = pos.Y - 1; row >= 0; --row)
        if (Tile* tile = Board::Instance->GetTile(pos.X, row); tile && !tile->IsMissingTile)
            if (const std::optional<JumpStatus> status = JudgeTileBelow(*tile))
                return *status;
    return JumpStatus::START;
}

std::optional<FrogPieceVariant::JumpStatus> FrogPieceVariant::JudgeTileBelow(Tile& tile) const
{
    if (BurstsDataManager::Instance->ContainsHelicopterTarget(&tile))
        return JumpStatus::WAIT;
    // An obstacle that stops falling is judged in place of any piece on the tile.
    if (Obstacle* filling = tile.GetTopFallBlockingObstacle())
        return JudgeObstacleBelow(*filling);

    Match3::Piece* piece = tile.Piece;
    // An empty tile, or a piece that is falling or soon to be cleared, means the column below is
    // about to move.
    if (!piece || IsDoomed(*piece, piece->GetCurrentPieceVariant()->HitsRemaining) || piece->IsFalling())
        return JumpStatus::CANCEL;
    if (!piece->WasAutomatched && (piece->IsBeingConsumed() || piece->IsBeingMatched()))
        return JumpStatus::CANCEL;
    // This piece stays, but something under it may still go.
    return std::nullopt;
}

// The frog stands safely on it, unless it goes. Machines that shrink downwards leave a gap.
std::optional<FrogPieceVariant::JumpStatus> FrogPieceVariant::JudgeObstacleBelow(Obstacle& obstacle)
{
    // Its damage is still playing out, so the verdict waits for the result.
    if (obstacle.GetDamageState() != Obstacle::DamageStates::NONE)
        return JumpStatus::WAIT;
    if (IsDoomed(obstacle, obstacle.HitsRemaining))
        return JumpStatus::CANCEL;

    const ObstacleType type = obstacle.GetObstacleType();
    const auto* part = dynamic_cast<const HelperObstacle*>(&obstacle);
    // A helper part goes by its parent's direction, if it has a parent.
    const Directions direction = part && part->ParentObstacle ? part->ParentObstacle->Direction : obstacle.Direction;
    const bool isVertical = direction == Directions::UP || direction == Directions::DOWN;
    // Any other obstacle holds up what stands on it, so tiles further down no longer matter.
    if ((type != ObstacleType::ICEMACHINE && type != ObstacleType::STEELPIPE) || !isVertical)
        return JumpStatus::START;
    // One helicopter is enough here, even with three hits left, when IsDoomed says no.
    if (!part && BurstsDataManager::Instance->ContainsHelicopterTarget(&obstacle))
        return JumpStatus::CANCEL;
    return std::nullopt;
}

FrogPieceVariant::JumpStatus FrogPieceVariant::CanDoJump(const Tile* above) const
{
    if (!above)
        return JumpStatus::CANCEL;
    if (!Piece->IsInteractable() || !above->Piece)
        return JumpStatus::WAIT;
    // Tested again, as the piece above may have changed since the leap was approved. The parts of
    // a big duck are not swipable, so a frog under one gives up.
    if (HoldsFrog(*above) || !above->Piece->GetCurrentPieceVariant()->IsSwipable) // it would wait for ever
        return JumpStatus::CANCEL;
    return above->Piece->IsInteractable() ? JumpStatus::START : JumpStatus::WAIT;
}

void FrogPieceVariant::DoJump(Tile& above)
{
    _currState = ActionState::IS_JUMPING;
    OnTransition();
    _animator->SetTrigger(JUMP_TRIGGER_NAME);
    SoundManager::SoundManager::TryPlaySingle(SoundDictionary::FROG_JUMP);
    // The upper piece goes first, while Piece->Tile is still the tile the frog is leaving.
    above.Piece->OnSwapped(Piece->Tile, false, true, false, false);
    Piece->OnSwapped(&above, true, true, false, false);
}
}
