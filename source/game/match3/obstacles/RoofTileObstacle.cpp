/*
 * Sets itself up as honey, then puts in its own goal and match sound; the base goes first so it
 * can't overwrite them.
 */
#include "RoofTileObstacle.h"

#include "engine/animation/Animator.h"
#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::RoofTileObstacle)

namespace Match3
{
void RoofTileObstacle::SetObstacleType(ObstacleType obstacle)
{
    HoneyObstacle::SetObstacleType(obstacle);
    _goalType = GoalType::ROOFTILE;
    _matchSfx = SoundDictionary::ROOF_TILE_MATCH;
}
}
