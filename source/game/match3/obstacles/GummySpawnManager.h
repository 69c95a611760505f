#pragma once

#include "engine/world/Template.h"
#include "game/match3/board/BoardListener.h"

#include <deque>

namespace Match3
{
class Tile;

// Broken gummy containers send their crates from here, each as soon as there is a tile for it.
class GummySpawnManager : public Component, public BoardListener
{
public:
    static inline Ref<GummySpawnManager> Instance;

    // The template holds an ObstacleSpawnedFlyingObstacle, such as "match3/flying_gummy_crate".
    void QueueSpawn(Tile& startTile, const Asset<Template>& spawnPrefab);

    void OnBoardCleared() override { _pendingSpawns.clear(); }
    void OnCreated() override { Instance = this; }
    void Update() override;

private:
    struct PendingSpawn
    {
        Ref<Tile> StartTile;
        Asset<Template> SpawnPrefab;
    };

    std::deque<PendingSpawn> _pendingSpawns;
    bool _hasReported = false;

    bool AttemptSpawn(const PendingSpawn& spawn);
};
}
