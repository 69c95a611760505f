#pragma once

#include "SpawnerObstacle.h"

#include "game/common/sound/SoundName.h"
#include "game/match3/goals/GoalType.h"

namespace Match3
{
// A seed box: what it releases grows where it lands.
class ObstacleSpawnObstacle : public SpawnerObstacle
{
public:
    void Spawn() override;
    int GetSpawnsRemaining() const override;
    void OnStarted() override;

private:
    Asset<Template> _flyingPrefab;
    SoundName _spawnSfx;
    GoalType _goalType = GoalType::NONE;
    Asset<Template> _spawnParticlesPrefab;
    const Obstacle* _obstacleToSpawn = nullptr; // the one in its template, which knows where it may grow

    std::vector<Ref<Tile>> GetValidTiles() const;

    FIELDS_OF(SpawnerObstacle, _flyingPrefab, _spawnSfx, _goalType, _spawnParticlesPrefab)
};
}
