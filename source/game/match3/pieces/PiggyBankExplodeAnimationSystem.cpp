/*
 * Removes its own object when the animation reaches its finish state, which works only after SetUp
 * has been called.
 */
#include "PiggyBankExplodeAnimationSystem.h"

#include "game/common/animation/AnimatorStateHandler.h"

REGISTER_COMPONENT(Match3::PiggyBankExplodeAnimationSystem)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<PiggyBankExplodeAnimationSystem>(
    0, PiggyBankExplodeAnimationSystem::FINISH_STATE));

void PiggyBankExplodeAnimationSystem::SetUp()
{
    EXPLODE_STATE = 0;
    // Needs the state handler to be in place already, so call SetUp after creation.
    _animatorStateHandler->AddListener(FINISH_STATE, this, &PiggyBankExplodeAnimationSystem::OnFinish);
}

void PiggyBankExplodeAnimationSystem::OnFinish()
{
    GetObject().Destroy();
}
}
