/*
 * Passes its hits on to the patch it belongs to, naming itself and its ground, so that they wear
 * down this tile and not the patch's own.
 */
#include "SoilHelperObstacle.h"

#include "SoilGround.h"
#include "SoilObstacle.h"

REGISTER_COMPONENT(Match3::SoilHelperObstacle)

namespace Match3
{
void SoilHelperObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    HitsRemaining = SoilObstacle::MAX_HITS;
}

void SoilHelperObstacle::OnHit(int numHits)
{
    if (auto* patch = dynamic_cast<SoilObstacle*>(ParentObstacle.Get()))
        patch->OnHit(numHits, *this, *_ground);
}
}
