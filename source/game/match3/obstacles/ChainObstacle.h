#pragma once

#include "Obstacle.h"

namespace Match3
{
class ChainBreakablePiece;

// Binds the piece of its tile, which neither falls nor matches. Only powerups and consumables break its links.
class ChainObstacle : public Obstacle
{
public:
    void SetObstacleType(ObstacleType obstacle) override;
    bool MindsOnlyPowerups() const override { return true; }
    bool BlocksFalling() const override { return true; }
    bool BlocksMatching() const override { return true; }
    bool LocksPiece() const override { return true; }
    void OnHit(int numHits) override;
    void OnMatch() override;

private:
    std::vector<Ref<ChainBreakablePiece>> _pieces; // its links; the first one breaks last
    Asset<Template> _onMatchedEffectPrefab;

    FIELDS_OF(Obstacle, _pieces, _onMatchedEffectPrefab)
};
}
