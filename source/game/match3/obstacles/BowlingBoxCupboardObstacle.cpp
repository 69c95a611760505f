/*
 * Sets up a cupboard with the goal and sounds of the bowling box.
 */
#include "BowlingBoxCupboardObstacle.h"

#include "CupboardPlate.h"

#include "engine/animation/Animator.h"
#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::BowlingBoxCupboardObstacle)

namespace Match3
{
void BowlingBoxCupboardObstacle::SetObstacleType(ObstacleType obstacle)
{
    // This must come first, because the base class writes the same four fields with the cupboard's
    // values.
    CupboardObstacle::SetObstacleType(obstacle);
    _goalType = GoalType::BOWLINGBOX;
    _openSfx = SoundDictionary::BOWLING_BOX_OPEN;
    _hitSfx = SoundDictionary::BOWLING_BOX_HIT;
    _matchSfx = SoundDictionary::BOWLING_BOX_MATCH;
}
}
