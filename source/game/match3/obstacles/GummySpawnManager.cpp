/*
 * Requests wait in a queue and leave in the order they came, several in one frame if there are
 * tiles. When the first finds no tile, those behind it wait too, and Update tries again next
 * frame.
 */
#include "GummySpawnManager.h"

#include "Landing.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "game/match3/board/Tile.h"
#include "game/match3/pieces/FlyingGemToTile.h"

REGISTER_COMPONENT(Match3::GummySpawnManager)

namespace Match3
{
void GummySpawnManager::QueueSpawn(Tile& startTile, const Asset<Template>& spawnPrefab)
{
    _pendingSpawns.push_back({&startTile, spawnPrefab});
}

void GummySpawnManager::Update()
{
    // A request is popped only after its throw, so a failed one keeps its place.
    while (!_pendingSpawns.empty() && AttemptSpawn(_pendingSpawns.front()))
        _pendingSpawns.pop_front();
}

bool GummySpawnManager::AttemptSpawn(const PendingSpawn& spawn)
{
    std::vector<Ref<Tile>> tiles = Landing::GetAvailableTiles();
    if (tiles.empty())
    {
        if (!std::exchange(_hasReported, true)) // once for each wait
            Log::Warning("Cannot find valid tile");
        return false;
    }
    // Rearms the warning for the next time the queue gets stuck.
    _hasReported = false;
    Tile& destination = *Random::Play().Pick(tiles);
    Landing::Claim(destination, *this);
    FlyingGemToTile::Throw(spawn.SpawnPrefab, spawn.StartTile->GetObject().GetPosition(), destination);
    return true;
}
}
