#include "Consumable.h"

#include "game/match3/board/Tile.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/pieces/Piece.h"

namespace Match3
{
bool Consumable::IsValidTarget(const Tile* tile)
{
    if (!tile)
        return false;
    if (const Obstacle* obstacle = tile->GetObstacleOnTop())
        return obstacle->CanBeHit();
    return tile->Piece && !tile->Piece->IsIndestructibleObstaclePiece() && tile->Piece->IsAtRest();
}
}
