#pragma once

#include "engine/world/Component.h"
#include "game/match3/input/Directions.h"

namespace Match3
{
class Tile;

// Where a new jelly came from.
enum class JellySpawnOrigin
{
    NONE,
    UP,
    DOWN,
    LEFT,
    RIGHT,
    BOMB,
    HELICOPTER,
    DISCO
};

// Spreads jelly over the board. Scenes without any have no instance.
class JellyManager : public Component
{
public:
    static inline Ref<JellyManager> Instance;

    // Jellies of one spawner appear one after another.
    virtual void SpawnJelly(Tile* tile, std::uint64_t spawner, JellySpawnOrigin origin, bool checkForObstacles) = 0;
    virtual void SpawnJelly(Tile* tile, std::uint64_t spawner, Directions travel, bool checkForObstacles) = 0;
    virtual bool HasTileWithJelly(const Tile* tile, bool checkForObstacles) const = 0;
};
}
