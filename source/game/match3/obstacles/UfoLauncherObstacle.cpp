/*
 * Sets up the inherited cookie jar behaviour with the launcher's own hit and match sounds and goal
 * type.
 */
#include "UfoLauncherObstacle.h"

#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::UfoLauncherObstacle)

namespace Match3
{
UfoLauncherObstacle::UfoLauncherObstacle()
{
    _onHitSfx = SoundDictionary::UFO_LAUNCHER_HIT;
    _onMatchSfx = SoundDictionary::UFO_LAUNCHER_MATCH;
    _goalType = GoalType::UFO_LAUNCHER;
}
}
