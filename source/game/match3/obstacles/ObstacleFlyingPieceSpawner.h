#pragma once

#include "ObstacleType.h"

#include "engine/world/Component.h"
#include "game/match3/pieces/PieceType.h"

#include <optional>

namespace Match3
{
class Obstacle;
class Tile;

// Feeds the obstacles of one type with matched pieces. Scenes have one for each type that collects.
class ObstacleFlyingPieceSpawner : public Component
{
public:
    Match3::ObstacleType ObstacleType = Match3::ObstacleType::NONE;

    virtual void AddOrderedObstacle(Obstacle& obstacle, int order) = 0; // the lowest order is filled first
    virtual bool CanMatch(PieceType pieceType) const = 0;
    virtual void NotifyMatch(PieceType pieceType, Tile* spawnTile) = 0;
    virtual void Reset() = 0;

    // How many pieces of a colour its obstacles still need, and needed at first; none when they take no such piece.
    virtual std::optional<int> GetCollectableTotalRemaining(PieceType colorType) const = 0;
    virtual std::optional<int> GetCollectableStartingTotal(PieceType colorType) const = 0;
};
}
