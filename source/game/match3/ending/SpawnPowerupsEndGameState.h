#pragma once

#include "EndGameState.h"
#include "engine/world/Template.h"

namespace Match3
{
class EndGamePowerupSpawn;

// Each remaining move leaves its counter as a spark that turns a piece into a powerup.
class SpawnPowerupsEndGameState : public EndGameState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;
    void OnMouseClick() override;

private:
    Asset<Template> _prefab;
    std::vector<Ref<EndGamePowerupSpawn>> _spawns;
    float _timeBetweenSpawns = 1;
    float _longestShow = 1000; // many moves follow each other faster
    float _timeUntilSpawn = 0;

    bool IsDone() const;
    void Spawn();

    FIELDS(_prefab, _timeBetweenSpawns, _longestShow)
};
}
