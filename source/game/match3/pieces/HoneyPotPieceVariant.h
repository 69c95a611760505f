/*
 * Builds on the hit counting of MultiHitPieceVariant and replaces its last step, OnLastHit, whose
 * answer decides whether the piece goes or stays on the board.
 */
#pragma once

#include "MultiHitPieceVariant.h"
#include "game/match3/obstacles/ObstacleType.h"

namespace Match3
{
class Tile;

// When it breaks, its honey runs over everything around it.
class HoneyPotPieceVariant : public MultiHitPieceVariant
{
public:
    HoneyPotPieceVariant();

    VariantExplodeAnimationSystem* GetVariantExplodeAnimationSystem() override;

protected:
    bool OnLastHit() override;

private:
    static const std::vector<ObstacleType> INVALID_OBSTACLES_TO_SPAWN_HONEY;

    static void SpawnHoney(const Tile& tile);

    FIELDS_OF(MultiHitPieceVariant)
};
}
