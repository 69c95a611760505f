/*
 * Sends a reward icon to the destination listed for its type and updates the matching display when
 * it arrives. Send starts the flight with Land as its arrival action, and Land picks the counters,
 * timer or button by reward type.
 */
#include "RewardFlight.h"

#include "BaseEventRewardIcon.h"

#include "game/common/progression/NewLivesTimerManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/events/icons/X2MultiplierTimer.h"

#include <algorithm>

namespace Common
{
void RewardFlight::Send(BaseEventRewardIcon& icon, const std::vector<EventRewardTypeFlyToInfo>& destinations)
{
    const EventRewardParameter& reward = icon.RewardParameters;
    const auto place = std::ranges::find(destinations, reward.EventReward, &EventRewardTypeFlyToInfo::RewardType);
    Object* destination = place == destinations.end() ? nullptr : place->Destination.Get();
    Action<> arrived;
    // The reward is captured by value, so Land works on its own copy and not on the icon's fields.
    arrived.Add(&icon, [reward] { Land(reward); });
    // The flight is tried only with a destination; if there is none or the flight does not begin,
    // the icon is removed here and Land is not called.
    if (!destination || !icon.BeginFlyToEndPoint(destination, std::move(arrived)))
        icon.HideAndDestroy();
}

void RewardFlight::Land(const EventRewardParameter& reward)
{
    MainMenuMetaController* menu = MainMenuMetaController::Instance;
    switch (reward.EventReward)
    {
    case EventRewardType::Lives:
    case EventRewardType::InfiniteLives:
        if (NewLivesTimerManager* lives = NewLivesTimerManager::Instance)
        {
            lives->UpdateNumLives();
            lives->TryStartInfiniteLives();
            lives->UpdateState_Flourish();
        }
        return;
    case EventRewardType::GreenCash:
        if (ProgressionHandler::Exists())
            ProgressionHandler::Instance()->ApplyGreenCashFromCache(reward.RewardQuantity);
        if (menu)
            menu->FlourishIdleButton();
        return;
    case EventRewardType::x2Multiplier:
        if (X2MultiplierTimer::Instance)
            X2MultiplierTimer::Instance->StartTimer();
        // Unlike lives and green cash, which return, the multiplier goes on to the level button's
        // flourish, as do the types without a case.
        break;
    default: break;
    }
    if (menu)
        menu->FlourishLevelButton();
}
}
