/*
 * Keeps the shared counts of the spawners and releases their gems one at a time, so that they
 * don't all fly at once. A type has to be activated before its gems are counted.
 */
#include "GemSpawnObstacleManager.h"

#include "SpawnerObstacle.h"

REGISTER_COMPONENT(Match3::GemSpawnObstacleManager)

namespace Match3
{
namespace
{
constexpr float TimeBetweenItems = 0.1f;
}

void GemSpawnObstacleManager::IncrementSpawnCount(ObstacleType obstacleType)
{
    if (const auto count = _spawnedCounts.find(obstacleType); count != _spawnedCounts.end())
        ++count->second;
}

int GemSpawnObstacleManager::GetSpawnedCount(ObstacleType obstacleType) const
{
    const auto count = _spawnedCounts.find(obstacleType);
    // Tells a type that was never activated from one at 0 that has released nothing yet.
    return count == _spawnedCounts.end() ? -1 : count->second;
}

void GemSpawnObstacleManager::Reset()
{
    // Stopped first, so that no release under way carries on after the board is cleared.
    StopRoutines();
    _spawnedCounts.clear();
    _brewedColors.clear();
}

void GemSpawnObstacleManager::SpawnGem(SpawnerObstacle& source, int count)
{
    StartRoutine(Spawn(&source, count));
}

Routine GemSpawnObstacleManager::Spawn(Ref<SpawnerObstacle> source, int count)
{
    // The source is checked again after each wait, as it may be gone by then.
    for (; count > 0 && source; --count)
    {
        // A turn that can't spawn still uses up one of the count and its wait.
        if (source->CanSpawn())
            source->Spawn();
        co_await Seconds{TimeBetweenItems};
    }
    if (source)
        source->OnReleased();
}
}
