#pragma once

#include "SpawnerObstacle.h"

#include "game/common/sound/SoundName.h"
#include "game/match3/goals/GoalType.h"

namespace Match3
{
// What one type of spawner releases.
struct GemSpawnObstacleInfo
{
    Match3::ObstacleType ObstacleType = Match3::ObstacleType::NONE;
    Match3::GoalType GoalType = Match3::GoalType::NONE; // asks for them, as do obstacles that collect the colour
    PieceType GemType = PieceType::NONE;
    Asset<Template> FlyingGemPrefab;
    SoundName SpawnSfx;
    FIELDS(ObstacleType, GoalType, GemType, FlyingGemPrefab, SpawnSfx)
};

// A magic hat or cauldron: its gems turn the pieces that they land on into theirs.
class GemSpawnObstacle : public SpawnerObstacle
{
public:
    void SetObstacleType(ObstacleType obstacle) override;
    void Spawn() override;
    int GetSpawnsRemaining() const override;

private:
    GemSpawnObstacleInfo _spawnInfo;

    static Tile* ChooseDestination();

    FIELDS_OF(SpawnerObstacle, _spawnInfo)
};
}
