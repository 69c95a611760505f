/*
 * Hands each matched piece to the first obstacle, from the lowest order up, that still has room
 * for its colour. NotifyMatch reserves the place at once and queues a flight under the piece's
 * tile; a single Release routine for that tile then sends the queued flights off with a delay
 * between them. Questions go through the same GetValidObstacle with doCollect false, so asking
 * reserves nothing.
 */
#include "ObstacleFlyingPieceSpawner.h"

#include "game/match3/board/Tile.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::ObstacleFlyingPieceSpawner)

namespace Match3
{
void ObstacleFlyingPieceSpawner::AddOrderedObstacle(PieceCollectObstacle& obstacle, int order)
{
    // The first obstacle added sets the delay for all of them, whatever its order.
    if (_orderedObstacles.empty())
        _spawnDelay = obstacle.GetFlyingPieceSpawnDelay();
    // Finds the place behind equal orders: adding a 1 to 0, 1, 2 puts it third, so equals are
    // filled as they were added.
    const auto place = std::ranges::upper_bound(_orderedObstacles, order, {}, &OrderedObstacle::Order);
    _orderedObstacles.insert(place, {&obstacle, order});
    // A sum that feeding doesn't lower, so TotalRemaining must be set before the obstacle is
    // added.
    _startingTotals[obstacle.GetColorType()] += obstacle.TotalRemaining;
}

bool ObstacleFlyingPieceSpawner::IsAcceptablePieceType(PieceType pieceType) const
{
    return std::ranges::count(_acceptablePieceTypes, pieceType) > 0;
}

bool ObstacleFlyingPieceSpawner::CanMatch(PieceType pieceType) const
{
    return IsAcceptablePieceType(pieceType) && GetValidObstacle(pieceType, false);
}

PieceCollectObstacle* ObstacleFlyingPieceSpawner::GetValidObstacle(PieceType pieceType, bool doCollect) const
{
    for (const OrderedObstacle& entry : _orderedObstacles)
        if (entry.Obstacle && entry.Obstacle->CanCollect(pieceType, doCollect))
            return entry.Obstacle;
    return nullptr;
}

void ObstacleFlyingPieceSpawner::NotifyMatch(PieceType pieceType, Tile* spawnTile)
{
    PieceCollectObstacle* obstacle =
        spawnTile && IsAcceptablePieceType(pieceType) ? GetValidObstacle(pieceType, true) : nullptr;
    if (!obstacle)
        return;
    // Has to be read before the next line, which makes the entry. An entry means that a routine
    // already serves this tile; a second one would send pieces in between.
    const bool isReleasing = _spawns.contains(spawnTile);
    _spawns[spawnTile].push_back({pieceType, obstacle});
    if (!isReleasing)
        StartRoutine(Release(spawnTile));
}

// One after another, so that they are seen apart.
Routine ObstacleFlyingPieceSpawner::Release(Ref<Tile> tile)
{
    while (tile && !_spawns[tile].empty())
    {
        const Flight flight = _spawns[tile].front();
        _spawns[tile].pop_front();
        if (flight.Obstacle)
            flight.Obstacle->SpawnFlyingPiece(flight.PieceType, *tile);
        // The entry outlives the last flight by one delay, so a piece matched during that wait
        // still keeps its distance.
        co_await Seconds{_spawnDelay};
    }
    _spawns.erase(tile);
}

std::optional<int> ObstacleFlyingPieceSpawner::GetCollectableTotalRemaining(PieceType colorType) const
{
    int total = 0;
    if (IsAcceptablePieceType(colorType))
        for (const OrderedObstacle& entry : _orderedObstacles)
            if (entry.Obstacle && entry.Obstacle->CanCollect(colorType, false))
                total += entry.Obstacle->TotalRemaining;
    // Nothing left counts as none, so callers don't see a zero.
    return total > 0 ? std::optional(total) : std::nullopt;
}

std::optional<int> ObstacleFlyingPieceSpawner::GetCollectableStartingTotal(PieceType colorType) const
{
    const auto total = _startingTotals.find(colorType);
    return total != _startingTotals.end() && IsAcceptablePieceType(colorType) ? std::optional(total->second)
                                                                              : std::nullopt;
}

void ObstacleFlyingPieceSpawner::Reset()
{
    // Before the clearing, since a running Release reads _spawns and would add an entry again.
    StopRoutines();
    _orderedObstacles.clear();
    _spawns.clear();
    _startingTotals.clear();
}
}
