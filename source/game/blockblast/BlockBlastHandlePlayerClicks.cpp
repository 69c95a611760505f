/*
 * Passes a touched tile on to MatchCalculator, which works out the match. Touches on obstacle
 * pieces, and taps that MayMove refuses, stop here and leave _selectedTile as it was.
 */
#include "BlockBlastHandlePlayerClicks.h"

#include "MatchCalculator.h"

#include "engine/interface/Pointer.h"
#include "engine/interface/Tap.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(BlockBlast::BlockBlastHandlePlayerClicks)

namespace BlockBlast
{
void BlockBlastHandlePlayerClicks::BeginTouch(Match3::Tile& tile)
{
    // The tile must hold a piece, as it is read without a test.
    if (tile.Piece->IsObstaclePiece() || !Pointer::GetTap().MayMove())
        return;
    _selectedTile = &tile;
    CheckMatch(tile);
}

void BlockBlastHandlePlayerClicks::CheckMatch(Match3::Tile& tile)
{
    MatchCalculator::Instance->CalcMatch(tile);
}

bool BlockBlastHandlePlayerClicks::IsBoardBusy() const
{
    const Match3::BoardView& view = *Match3::Board::Instance->BoardView;
    // One of these being true is enough to make the board busy.
    return view.FormingPowerups() || view.FiringNonDiscoPowerups() || view.FiringDiscoPowerups();
}
}
