/*
 * Plays the honey pot's match sound in SetUp and destroys its own object when the animation
 * explodes; unlike the duck and the frog, nothing flies off.
 */
#include "HoneyPotExplodeAnimationSystem.h"

#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/SoundDictionary.h"

REGISTER_COMPONENT(Match3::HoneyPotExplodeAnimationSystem)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<HoneyPotExplodeAnimationSystem>(0));

void HoneyPotExplodeAnimationSystem::SetUp()
{
    // Set before the listener is added, so that the listener can go by it.
    EXPLODE_STATE = 0;
    PlaySound();
    AddListenerToExplode([this] { OnExplode(); });
}

void HoneyPotExplodeAnimationSystem::PlaySound()
{
    SoundManager::SoundManager::TryPlayRestart(SoundDictionary::HONEY_POT_MATCH);
}

void HoneyPotExplodeAnimationSystem::OnExplode()
{
    GetObject().Destroy();
}
}
