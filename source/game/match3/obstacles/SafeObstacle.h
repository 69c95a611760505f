#pragma once

#include "SturdyObstacle.h"

namespace Match3
{
// A safe of four cells that takes five powerups or consumables to open.
class SafeObstacle : public SturdyObstacle
{
public:
    SafeObstacle();
    bool MindsOnlyPowerups() const override { return true; }

private:
    FIELDS_OF(SturdyObstacle)
};
}
