/*
 * Turns a drag into a swap of two neighbouring tiles, and a finger lifted over a powerup into its
 * firing. BeginTouch remembers the tile and starts the swipe, Drag asks SwipeManager for a
 * direction until it has a target to swap with, and Release ends the touch and looks at what lies
 * under the finger. Both ways of ending put the input state back to NONE. A swap or a firing calls
 * OnStartMove of the mode before any piece changes.
 */
#include "Match3HandlePlayerClicks.h"

#include "MyExtensions.h"
#include "SwipeManager.h"
#include "TilePicking.h"
#include "TutorialSwaps.h"

#include "engine/interface/Pointer.h"
#include "engine/interface/Tap.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/FallCalculator.h"
#include "game/match3/board/Tile.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceVariant.h"
#include "game/match3/session/BoardGameMode.h"

REGISTER_COMPONENT(Match3::Match3HandlePlayerClicks)

namespace Match3
{
namespace
{
// One that has gone off meanwhile stays on its tile until its work is done.
bool CanBeFired(const Piece& piece)
{
    return piece.IsPowerup() && piece.IsValidPowerupTarget() && !piece.Tile->ObstacleBlocksMatching() &&
           !piece.IsDiscoAndCannotFire();
}

bool CanBeSwipedTo(const Tile* tile)
{
    // A tile without a piece passes, so a piece can be swiped into a gap; if there is one, its
    // current variant must be swipable.
    return tile && !tile->IsMissingTile && !tile->ObstacleBlocksFalling() && !tile->ObstacleBlocksMatching() &&
           (!tile->Piece || tile->Piece->GetCurrentPieceVariant()->IsSwipable);
}
}

bool Match3HandlePlayerClicks::IsBoardBusy() const
{
    return Board::Instance->BoardView->FiringDiscoPowerups();
}

void Match3HandlePlayerClicks::BeginTouch(Tile& tile)
{
    _selectedTile = &tile;
    SwipeManager::Instance->StartSwiping();
    _inputState = InputState::DRAGGING;
}

void Match3HandlePlayerClicks::Drag()
{
    const Directions direction = SwipeManager::Instance->CheckForSwipe();
    if (direction == Directions::NONE || !CanBePickedUp(_selectedTile))
        return;
    // However far the finger went, the target is the direct neighbour: from (3, 4), RIGHT gives
    // (4, 4).
    Tile* target = Board::Instance->GetTile(_selectedTile->BoardPos + MyExtensions::ToVector2Int(direction));
    if (!CanBeSwipedTo(target))
        return; // the finger may still choose another way

    // Swap may refuse the pair, yet the drag ends either way, and another try needs a new touch.
    Swap(*_selectedTile, *target);
    _selectedTile = nullptr;
    SwipeManager::Instance->StopSwiping();
    _inputState = InputState::NONE;
}

void Match3HandlePlayerClicks::Release()
{
    SwipeManager::Instance->StopSwiping();
    _inputState = InputState::NONE;

    // Looked up where the finger is lifted, not taken from _selectedTile.
    Tile* tile = GetTileUnderMouse::Run();
    const Ref<Piece> piece = tile ? tile->Piece : nullptr;
    if (!piece || !CanBeFired(*piece) || TutorialSwaps::IsSwapAwaited() || !Pointer::GetTap().MayMove())
        return;
    BoardGameMode& mode = *BoardGameMode::Instance;
    // The start of the move comes before the break. OnMoveComplete gets tile->Piece read anew, so
    // it sees what the tile holds after the firing.
    mode.OnStartMove();
    piece->OnBroken(true, PieceType::NONE, nullptr, nullptr);
    mode.OnInProgressMoveComplete();
    mode.OnMoveComplete(tile->Piece, nullptr, PieceType::NONE);
}

bool Match3HandlePlayerClicks::AreSwappable(const Tile& from, const Tile& to)
{
    const Piece* moved = from.Piece;
    const Piece* other = to.Piece;
    if (!moved || !moved->IsInteractable() || !TutorialSwaps::Allow(from, to))
        return false;
    // A gap takes a piece only if no flying gem has claimed it and no piece could fall into it.
    if (!other)
        return !to.IsClaimedByFlyingGem && !FallCalculator::Instance->HasFallablePiece(to.BoardPos, false, false, true);
    if (!other->IsInteractable() || (moved->IsObstaclePiece() && other->IsObstaclePiece()))
        return false;
    const auto isDisco = [](const Piece& piece) { return piece.GetPieceType() == PieceType::DISCO; };
    return !(isDisco(*moved) && other->IsObstaclePiece()) && !(isDisco(*other) && moved->IsObstaclePiece());
}

void Match3HandlePlayerClicks::Swap(Tile& from, Tile& to)
{
    if (!AreSwappable(from, to))
        return;
    BoardGameMode::Instance->OnStartMove();
    // Read before the first OnSwapped, which is given this tile and may change its piece.
    const Ref<Piece> other = to.Piece;
    from.Piece->OnSwapped(&to, true, false, true, true);
    if (other)
        other->OnSwapped(&from, false, false, true, false);
}
}
