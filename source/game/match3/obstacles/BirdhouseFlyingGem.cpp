/*
 * Ends the flight: the claim on the tile is released, and its piece turns into a duck or a new
 * duck is put there.
 */
#include "BirdhouseFlyingGem.h"

#include "game/match3/board/Tile.h"
#include "game/match3/pieces/ObstaclePieceGoalTracker.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceFactory.h"

REGISTER_COMPONENT(Match3::BirdhouseFlyingGem)

namespace Match3
{
void BirdhouseFlyingGem::OnReachedDestination()
{
    GetObject().Destroy();
    Tile* tile = GetDest();
    if (!tile)
        return;
    tile->IsClaimedByFlyingGem = false;
    ObstaclePieceGoalTracker::Instance->IncrementNumActive(PieceType::DUCK, 1);
    Piece* piece = tile->Piece;
    // A piece that is being matched or consumed is on its way out, so it is left alone and a new
    // duck is made.
    if (piece && !piece->IsBeingConsumed() && !piece->IsBeingMatched())
    {
        piece->SetPieceType(PieceType::DUCK);
        piece->SetupDuckVariant(*piece);
        return piece->OnReachedRest();
    }
    Piece& duck = PieceFactory::Instance->CreatePiece(PieceType::DUCK);
    duck.MoveToTile(*tile, true);
    duck.SetupDuckVariant(duck);
}
}
