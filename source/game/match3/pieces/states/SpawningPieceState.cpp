#include "SpawningPieceState.h"

#include "game/match3/board/Tile.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceSpawnerManager.h"
#include "game/match3/pieces/states/ServingPieceState.h"

REGISTER_COMPONENT(Match3::SpawningPieceState)

namespace Match3
{
void SpawningPieceState::OnEnter()
{
    if (!SpawnFromPending && Piece->Tile)
        Piece->OnReachedRest();
}

void SpawningPieceState::OnStateUpdate()
{
    if (!PieceSpawnerManager::Instance->ShouldServe(*Piece))
        return;
    Piece->OnServe();
    Piece->States.Serving->OnStateUpdate(); // at once: each frame lost here is a gap in a column that refills
}
}
