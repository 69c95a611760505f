/*
 * Drops a served piece until FreeFall reports the end of the way, then gives it the first tile
 * that FallCalculator offers and sends it falling. The piece must stay on the spawner manager's
 * pending list all this time.
 */
#include "ServingPieceState.h"

#include "engine/core/Log.h"
#include "game/match3/board/FallCalculator.h"
#include "game/match3/board/Tile.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceMover.h"
#include "game/match3/pieces/PieceSpawnerManager.h"

REGISTER_COMPONENT(Match3::ServingPieceState)

namespace Match3
{
void ServingPieceState::OnEnter()
{
    Piece->PieceMover->PrepareToFall();
}

void ServingPieceState::OnStateUpdate()
{
    if (!PieceSpawnerManager::Instance->IsPending(*Piece))
    {
        // Its spawner is gone, and with it the way onto the board.
        Log::Error("{} waits for a spawner that is gone", Piece->GetObject().Name);
        Piece->LeaveTiles();
        Piece->GetObject().Destroy();
        return;
    }
    if (!Piece->PieceMover->FreeFall())
        return;
    Tile* next = FallCalculator::Instance->GetNextTile(*Piece);
    // With no tile free, the piece stays in this state and asks again next frame.
    if (!next)
        return;
    // Not earlier: a piece that is still being served but no longer pending is destroyed above.
    PieceSpawnerManager::Instance->RemoveFromPending(*Piece);
    Piece->MoveToTile(*next, false);
    Piece->OnFalling(false);
}
}
