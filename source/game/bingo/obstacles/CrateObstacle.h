#pragma once

#include "Obstacle.h"

#include "engine/world/Template.h"

namespace Bingo
{
// Hides a number, which no ball shows as long as the crate stands. One hit breaks it.
class CrateObstacle : public Obstacle
{
public:
    CrateObstacle() { PreventsMatching = true; }

    void OnAdjacentTileMatched() override { Break(); }
    void OnTileMatched() override { Break(); }
    void OnPlaced() override;

private:
    Asset<Template> _onMatchedEffectPrefab;

    void Break();

    FIELDS_OF(Obstacle, _onMatchedEffectPrefab)
};
}
