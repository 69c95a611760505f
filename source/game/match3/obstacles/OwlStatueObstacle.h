#pragma once

#include "Obstacle.h"

namespace Match3
{
class BreakablePiece;

// An owl asleep in stone. Only powerups and consumables break the shells around it.
class OwlStatueObstacle : public Obstacle
{
public:
    void SetObstacleType(ObstacleType obstacle) override;
    bool MindsOnlyPowerups() const override { return true; }
    bool BlocksFalling() const override { return true; }
    void OnHit(int numHits) override;
    void OnMatch() override;

private:
    std::vector<Ref<BreakablePiece>> _pieces; // the owl, then its shells from the inside
    Asset<Template> _onMatchedEffectPrefab;

    FIELDS_OF(Obstacle, _pieces, _onMatchedEffectPrefab)
};
}
