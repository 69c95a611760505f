/*
 * Supplies the sturdy obstacle with a safe's trigger, sounds and goal.
 */
#include "SafeObstacle.h"

#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::SafeObstacle)

namespace Match3
{
SafeObstacle::SafeObstacle()
    : SturdyObstacle({"SHAKE", SoundDictionary::SAFE_HIT, SoundDictionary::SAFE_MATCH, GoalType::SAFE})
{
}
}
