#pragma once

#include "PieceCollectObstacle.h"

#include <deque>
#include <map>
#include <optional>

namespace Match3
{
// Feeds the obstacles of one type with matched pieces. Scenes have one for each type that collects.
class ObstacleFlyingPieceSpawner : public Component
{
public:
    Match3::ObstacleType ObstacleType = Match3::ObstacleType::NONE;

    void AddOrderedObstacle(PieceCollectObstacle& obstacle, int order); // the lowest order is filled first
    bool IsAcceptablePieceType(PieceType pieceType) const;
    bool CanMatch(PieceType pieceType) const;
    void NotifyMatch(PieceType pieceType, Tile* spawnTile);
    // With doCollect, it has reserved a place for the piece.
    PieceCollectObstacle* GetValidObstacle(PieceType pieceType, bool doCollect) const;
    bool HasObstacleOfColorType(PieceType colorType) const { return CanMatch(colorType); }
    void Reset();

    // How many pieces of a colour its obstacles still need, and needed at first; none when they take no such piece.
    std::optional<int> GetCollectableTotalRemaining(PieceType colorType) const;
    std::optional<int> GetCollectableStartingTotal(PieceType colorType) const;

private:
    struct OrderedObstacle
    {
        Ref<PieceCollectObstacle> Obstacle;
        int Order = 0;
    };
    struct Flight
    {
        Match3::PieceType PieceType = Match3::PieceType::NONE;
        Ref<PieceCollectObstacle> Obstacle;
    };

    std::vector<PieceType> _acceptablePieceTypes;
    std::vector<OrderedObstacle> _orderedObstacles;
    std::map<Ref<Tile>, std::deque<Flight>> _spawns; // one entry for each tile whose pieces are being released
    std::map<PieceType, int> _startingTotals;
    float _spawnDelay = 0;

    Routine Release(Ref<Tile> tile);

    FIELDS(ObstacleType, _acceptablePieceTypes)
};
}
