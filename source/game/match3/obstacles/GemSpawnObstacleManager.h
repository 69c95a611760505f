#pragma once

#include "ObstacleType.h"

#include "engine/world/Component.h"
#include "game/match3/board/BoardListener.h"
#include "game/match3/pieces/PieceType.h"

#include <map>
#include <set>

namespace Match3
{
class SpawnerObstacle;

// How much the magic hats, cauldrons and seed boxes of a level have released. All of one type share their count.
class GemSpawnObstacleManager : public Component, public BoardListener
{
public:
    static inline Ref<GemSpawnObstacleManager> Instance;
    static bool IsActive(ObstacleType type) { return Instance && Instance->HasObstacleType(type); } // on the board
    static bool Brews(PieceType color) { return Instance && Instance->_brewedColors.contains(color); }

    void Activate(ObstacleType obstacleType) { _spawnedCounts.try_emplace(obstacleType, 0); }
    void AddBrewedColor(PieceType color) { _brewedColors.insert(color); }
    void IncrementSpawnCount(ObstacleType obstacleType);
    bool HasObstacleType(ObstacleType obstacleType) const { return _spawnedCounts.contains(obstacleType); }
    int GetSpawnedCount(ObstacleType obstacleType) const; // -1 without any of them
    void SpawnGem(SpawnerObstacle& source, int count);
    void Reset();

    void OnBoardCleared() override { Reset(); }
    void OnCreated() override { Instance = this; }

private:
    std::map<ObstacleType, int> _spawnedCounts;
    std::set<PieceType> _brewedColors;

    Routine Spawn(Ref<SpawnerObstacle> source, int count);
};
}
