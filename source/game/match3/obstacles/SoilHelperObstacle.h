#pragma once

#include "HelperObstacle.h"

namespace Match3
{
class SoilGround;

// One further tile of a patch of soil, with hits of its own.
class SoilHelperObstacle : public HelperObstacle
{
public:
    void SetObstacleType(ObstacleType obstacle) override;
    bool TakesOwnHits() const override { return true; }
    void OnHit(int numHits) override;

    const Ref<SoilGround>& GetGround() const { return _ground; }

private:
    Ref<SoilGround> _ground;

    FIELDS_OF(HelperObstacle, _ground)
};
}
