/*
 * Displays a reward, or a chest with a description of its contents, and plays the notices when it
 * is taken. Fill puts the icon in place, ShowState switches between locked, claimable and claimed
 * looks, and RunDingDongs is the routine behind ShowTaken.
 */
#include "SeasonPassPrizePlace.h"

#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"
#include "game/events/dingdongs/EventDingDongFactory.h"
#include "game/events/rewards/ChestEventRewardIcon.h"
#include "game/events/rewards/EventRewardIconDescriptionManager.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"
#include "game/tutorial/TutorialManager.h"

REGISTER_COMPONENT(Common::SeasonPassPrizePlace)

namespace Common
{
void SeasonPassPrizePlace::Fill(const std::vector<EventRewardParameter>& rewards, ChestRewardType chest,
                                EventRewardIconDescriptionManager& descriptions)
{
    const auto& icons = EventRewardIconDictionaryScriptableObject::Get();
    if (ChestEventRewardIcon* icon = icons.ShowChest(chest, *_prizeParent))
    {
        if (auto* description = icon->SetUpDescriptionPanel(rewards, nullptr, _descriptionCorner))
            descriptions.RegisterIconDescription(*description);
    }
    else if (!rewards.empty())
        icons.ShowIcon(rewards.front(), true, *_prizeParent);
}

void SeasonPassPrizePlace::ShowState(bool canBeClaimed, bool isClaimed)
{
    constexpr float SizeAboveButton = 0.8f; // so that its quantity can be read
    const bool isOffered = canBeClaimed && !isClaimed;
    Show(_claimButton, isOffered);
    Show(_claimGlow, isOffered);
    _prizeParent->SetLocalScale(isOffered ? SizeAboveButton : 1);
    Show(_claimedCheckmark, isClaimed);
}

// Takes the list by value, so the routine keeps its own copy through the pauses, whatever happens
// to the caller's list.
Routine SeasonPassPrizePlace::RunDingDongs(std::vector<EventRewardParameter> rewards)
{
    constexpr double Pause = 0.4;
    for (const EventRewardParameter& reward : rewards)
    {
        if (EventDingDongFactory::Instance)
            EventDingDongFactory::Instance->CreateRewardDingDong(reward, *_dingDongContainer);
        if (!_dingDongSFX.empty())
            SoundManager::SoundManager::TryPlay(_dingDongSFX);
        // The pause follows the last reward too, so three rewards take about 1.2 seconds before a
        // tutorial goes on. With an empty list it goes on at once.
        co_await Seconds{Pause};
    }
    if (TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning)
        TutorialManager::Instance->DoManualAdvance();
}
}
