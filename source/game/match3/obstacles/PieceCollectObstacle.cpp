/*
 * Keeps count of the pieces an obstacle still wants and flies them to it. A place is reserved in
 * CanCollect when the match is made, and FinishCollect follows only on arrival. TotalRemaining can
 * thus be zero while pieces are still in the air, so zero doesn't mean that it has been fed.
 */
#include "PieceCollectObstacle.h"

#include "engine/core/Log.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/pieces/FlyingPiece.h"

namespace Match3
{
void PieceCollectObstacle::OnPlaced(const ObstacleInfo& info)
{
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->AddCollectObstacle(info.ObstacleType, *this, info.Index);
}

bool PieceCollectObstacle::CanCollect(PieceType pieceType, bool doCollect)
{
    if (TotalRemaining <= 0 || pieceType != GetColorType())
        return false;
    // The flag counts as 1 or 0: from 3, a reservation leaves 2 and a mere question leaves 3.
    TotalRemaining -= doCollect;
    return true;
}

void PieceCollectObstacle::SpawnFlyingPiece(PieceType pieceType, Tile& originTile)
{
    // The bare this is enough here, since SendFlyingPiece runs the callback only while the
    // obstacle exists.
    SendFlyingPiece(pieceType, originTile, _destPos->GetPosition(), [this] { FinishCollect(); });
}

void PieceCollectObstacle::SendFlyingPiece(PieceType pieceType, const Tile& originTile, Vector2 destination,
                                           std::function<void()> onArrival)
{
    if (!_flyingPiecePrefab)
        return Log::Error("{} has no piece to send.", GetObject().Name);
    Object& piece = Object::Create(*_flyingPiecePrefab);
    piece.Name = fmt::format("FlyingPiece({})_{}_{}", NameOf(pieceType), originTile.BoardPos.X, originTile.BoardPos.Y);
    Board::Instance->BoardView->AddChildToPowerupParent(piece);
    // The obstacle may be destroyed during the flight; the Ref then tests false and the arrival is
    // dropped.
    piece.Get<FlyingPiece>()->Init(originTile.GetObject().GetPosition(), destination, pieceType,
                                   [self = Ref<PieceCollectObstacle>(this), onArrival = std::move(onArrival)]
                                   {
                                       if (self)
                                           onArrival();
                                   });
}
}
