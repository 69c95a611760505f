#pragma once

#include "CupboardObstacle.h"

namespace Match3
{
// Pins under a steel lid, which only powerups and consumables open. Then each match or powerup takes one pin.
class BowlingBoxCupboardObstacle : public CupboardObstacle
{
public:
    void SetObstacleType(ObstacleType obstacle) override;
    void OnTileMatched(Referable* source, int numHits) override { Obstacle::OnTileMatched(source, numHits); }
    void OnAdjacentTileMatched(const SharedMatch& match, int numHits) override
    {
        Obstacle::OnAdjacentTileMatched(match, numHits);
    }
    bool HandleRocketBombHits(Referable* source) override { return Obstacle::HandleRocketBombHits(source); }
    bool MindsOnlyPowerups() const override { return IsCovered(); }
    bool IsHitByEachPieceOfDisco() const override { return false; }

private:
    FIELDS_OF(CupboardObstacle)
};
}
