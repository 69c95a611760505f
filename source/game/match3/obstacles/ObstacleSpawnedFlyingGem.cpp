/*
 * Decides at landing whether the piece on the tile changes its kind or a new piece is put there.
 * With _replaceExistingPiece it is always a new one, and whatever lies under its shape is
 * destroyed first.
 */
#include "ObstacleSpawnedFlyingGem.h"

#include "game/match3/board/Board.h"
#include "game/match3/pieces/ObstaclePieceGoalTracker.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceFactory.h"
#include "game/match3/pieces/states/ExplodingPieceState.h"

REGISTER_COMPONENT(Match3::ObstacleSpawnedFlyingGem)

namespace Match3
{
void ObstacleSpawnedFlyingGem::OnReachedDestination()
{
    GetObject().Destroy();
    Tile* tile = GetDest();
    if (!tile)
        return;
    tile->IsClaimedByFlyingGem = false;
    Piece* piece = tile->Piece;
    // A piece that is being matched or consumed is about to go, and a new kind would go with it;
    // the tile gets a new piece instead.
    if (!_replaceExistingPiece && piece && !piece->IsBeingConsumed() && !piece->IsBeingMatched())
        Change(*piece);
    else
        Place(*tile);
}

void ObstacleSpawnedFlyingGem::Change(Piece& piece) const
{
    piece.NotifyMatched(nullptr); // as what it was
    piece.SetPieceType(_pieceType);
    piece.OnReachedRest();
    piece.ClearNotifyMatchedFlag();
}

void ObstacleSpawnedFlyingGem::Place(Tile& tile) const
{
    Piece& piece = PieceFactory::Instance->CreatePiece(_pieceType);
    ObstaclePieceGoalTracker::Instance->IncrementNumActive(_pieceType, 1);
    // Must run before MoveToTile, or the lookup could find the new piece itself. Offsets (0,0) and
    // (1,0) on tile (3,4) clear (3,4) and (4,4); cells without a tile are passed over.
    if (_replaceExistingPiece)
        for (const BoardPos offset : piece.GetShapeOffsets())
            if (Tile* covered = Board::Instance->GetTile(tile.BoardPos + offset))
            {
                covered->IsClaimedByFlyingGem = false;
                if (Piece* old = covered->Piece)
                    old->States.Exploding->DestroyPiece();
            }
    piece.MoveToTile(tile, true);
}
}
