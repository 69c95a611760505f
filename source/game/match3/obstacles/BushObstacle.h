#pragma once

#include "SturdyObstacle.h"

namespace Match3
{
// Where it stood, and all around, two layers of grass grow when it goes.
class BushObstacle : public SturdyObstacle
{
public:
    BushObstacle();
    bool BlocksGrassSpawning() const override { return true; }

protected:
    void Vanish() override;

private:
    void SpreadGrass() const;
    static void GrowGrass(const Tile& tile);

    FIELDS_OF(SturdyObstacle)
};
}
