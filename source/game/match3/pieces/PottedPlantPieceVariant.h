#pragma once

#include "MultiHitPieceVariant.h"
#include "game/match3/obstacles/ObstacleType.h"

namespace Match3
{
class Tile;

// When it breaks, purple grass grows on all tiles around it.
class PottedPlantPieceVariant : public MultiHitPieceVariant
{
public:
    PottedPlantPieceVariant();

protected:
    bool OnLastHit() override;

private:
    static const std::vector<ObstacleType> INVALID_OBSTACLES_TO_SPAWN_GRASS;

    static bool CanGrowOn(const Tile& tile);
    static void SpawnGrass(const Tile& tile);

    FIELDS_OF(MultiHitPieceVariant)
};
}
