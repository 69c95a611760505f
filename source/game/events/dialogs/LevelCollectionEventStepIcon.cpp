/*
 * Plays the state of one step icon and shows its rewards popping up one after another.
 * GiveRewardDingDongs hides the icon at once and leaves the rest to a routine.
 */
#include "LevelCollectionEventStepIcon.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"
#include "game/events/dingdongs/DingDongContainer_UI.h"
#include "game/events/dingdongs/EventDingDongFactory.h"

REGISTER_COMPONENT(Common::LevelCollectionEventStepIcon)

namespace Common
{
namespace
{
constexpr float TimeBetweenDingDongs = 0.2f;
}

void LevelCollectionEventStepIcon::DoAnimate(AnimationStates progressType)
{
    Animator* animator = Get<Animator>();
    // The value's name is the trigger's name, so READY fires "READY"; NONE leaves the animator
    // alone.
    if (animator && progressType != AnimationStates::NONE)
        animator->SetTrigger(NameOf(progressType));
}

void LevelCollectionEventStepIcon::Hide()
{
    Show(_button, false);
    DoAnimate(AnimationStates::HIDE);
}

void LevelCollectionEventStepIcon::GiveRewardDingDongs(const std::vector<EventRewardParameter>& rewards)
{
    Hide();
    StartRoutine(ShowDingDongs(rewards));
}

// Takes the rewards by value: the routine goes on after its caller has returned, when a reference
// could point to a list that is gone.
Routine LevelCollectionEventStepIcon::ShowDingDongs(std::vector<EventRewardParameter> rewards)
{
    for (const EventRewardParameter& reward : rewards)
    {
        // Once no spot is free, the remaining rewards are not shown.
        if (!EventDingDongFactory::Instance || !_dingDongContainer || !_dingDongContainer->IsSpotAvailable())
            co_return;
        EventDingDongFactory::Instance->CreateRewardDingDong(reward, *_dingDongContainer->GetAvailableSpace());
        if (!_dingDongSFX.empty())
            SoundManager::SoundManager::TryPlay(_dingDongSFX);
        co_await Seconds{TimeBetweenDingDongs};
    }
}
}
