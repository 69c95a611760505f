#pragma once

#include "PieceCollectObstacle.h"

namespace Match3
{
// One that lies over the pieces of at least two by two cells. They keep still below it, match with nothing and can't be
// hit, until it has been fed.
class PieceCollectCover : public PieceCollectObstacle
{
public:
    static constexpr int BEHIND_OBSTACLE_HIGHEST_LAYER_ORDER = -2; // of the grass below it

    bool BlocksMatching() const override { return true; }
    ObstacleLayer GetObstacleLayer() const override { return ObstacleLayer::TOP; }
    bool CoversPiece() const override { return true; }

protected:
    // False, and it is gone, when the level file makes it too small.
    bool CheckSize();
    void AdjustBehindLayerObstacles(bool restore);

    FIELDS_OF(PieceCollectObstacle)
};
}
