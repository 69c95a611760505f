#include "ExplodingPieceState.h"

#include "game/match3/board/Tile.h"
#include "game/match3/pieces/Piece.h"

REGISTER_COMPONENT(Match3::ExplodingPieceState)

namespace Match3
{
void ExplodingPieceState::OnEnter()
{
    Piece->NotifyMatched(nullptr);
    Piece->LeaveTiles();
    Piece->SetTile(nullptr, false);
    Piece->GetObject().Destroy();
}
}
