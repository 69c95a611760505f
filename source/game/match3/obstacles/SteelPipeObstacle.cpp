/*
 * Gives the inherited ice machine behaviour the steel pipe's own hit and match sounds, debug name
 * and goal type.
 */
#include "SteelPipeObstacle.h"

#include "IceMachineView.h"

#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::SteelPipeObstacle)

namespace Match3
{
void SteelPipeObstacle::SetKindValues()
{
    _hitSfxName = SoundDictionary::STEEL_PIPE_HIT;
    _matchSfxName = SoundDictionary::STEEL_PIPE_MATCH;
    _debugPrintName = "SteelPipeObstacle";
    _goalType = GoalType::STEELPIPE;
}
}
