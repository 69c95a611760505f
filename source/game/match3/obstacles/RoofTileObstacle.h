#pragma once

#include "HoneyObstacle.h"

namespace Match3
{
// A roof tile over a piece: holds it like honey, but only powerups and consumables break it.
class RoofTileObstacle : public HoneyObstacle
{
public:
    void SetObstacleType(ObstacleType obstacle) override;
    void OnTileMatched(Referable* source, int numHits) override { Obstacle::OnTileMatched(source, numHits); }
    bool MindsOnlyPowerups() const override { return true; }
    bool IsStruckDespitePowerup() const override { return false; }

private:
    FIELDS_OF(HoneyObstacle)
};
}
