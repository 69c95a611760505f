/*
 * Carries one set of rewards from Begin to End, by a queued popup, a flight to the counters or no
 * show at all. For dialogs, AskForTurn is called repeatedly and moves the stage from Waiting to
 * Queued, and the popup's turn moves it to Showing. The paths come together in End, which
 * refreshes the counters, clears the state and tells the host.
 */
#include "RewardPresentation.h"

#include "engine/core/Log.h"
#include "game/common/progression/NewLivesTimerManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/shop/purchases/IAPPurchaseRewardAnimationManager.h"
#include "game/menu/MainMenuMetaController.h"
#include "game/menu/popups/PopupManager.h"
#include "game/events/manager/EventDialogFactory.h"

#include <algorithm>

namespace Common
{
namespace
{
bool HoldsAny(const std::vector<EventRewardParameter>& rewards, std::initializer_list<EventRewardType> types)
{
    return std::ranges::any_of(rewards, [&](const EventRewardParameter& reward)
                               { return std::ranges::find(types, reward.EventReward) != types.end(); });
}
}

void RewardPresentation::Begin(const std::string& eventID, EventRewardPresentationType type, const Rewards& rewards)
{
    _eventID = eventID;
    _type = type;
    _rewards = rewards;
    // For IMMEDIATE and NONE the host's OnEnd runs before Begin returns; the same happens to a
    // dialog that cannot be shown and to a flight without its manager.
    switch (type)
    {
    case EventRewardPresentationType::DIALOG_AUTO:
    case EventRewardPresentationType::DIALOG_INTERACTIVE:
    case EventRewardPresentationType::DIALOG_CHEST: _stage = Stage::Waiting; return AskForTurn();
    case EventRewardPresentationType::SLOTTED: return FlyAndEnd(rewards);
    case EventRewardPresentationType::IMMEDIATE:
    case EventRewardPresentationType::NONE: return End();
    }
}

// One popup of a name can wait at a time. One that the queue dropped shows nothing, and the rewards, which are paid, count
// as accepted.
void RewardPresentation::AskForTurn()
{
    // Makes repeated calls harmless when nothing was begun or the dialog is already open.
    if (_stage == Stage::None || _stage == Stage::Showing)
        return;
    const std::string key = EventDialogFactory::GetRewardDialogKey(_type);
    PopupManager* popups = PopupManager::Instance;
    // The name may belong to another event's popup or to this one; in both cases the stage stays
    // and a later call looks again.
    if (popups && popups->HasQueuedPopup(key))
        return;
    const bool canShow = popups && EventDialogFactory::Instance && popups->PopupKeyIsValid(key);
    if (popups && EventDialogFactory::Instance && !canShow)
        Log::Error("The rewards of {} have no dialog {}", _eventID, key);
    // Still Queued here means that the name has left the queue without OpenDialog being called, as
    // that would have set Showing.
    if (!canShow || _stage == Stage::Queued)
        return End();
    // Set before the popup is added: were it opened during that call, setting Queued afterwards
    // would overwrite Showing.
    _stage = Stage::Queued;
    popups->AddRewardPopupToQueue(
        key, [self = Ref<RewardPresentation>(this)] { return self && self->_host.CanOpenDialog(); },
        [self = Ref<RewardPresentation>(this)](const Rewards& rewards) { self->OpenDialog(rewards); },
        std::make_shared<const Rewards>(_rewards), false, true);
}

void RewardPresentation::OpenDialog(const Rewards& rewards)
{
    _stage = Stage::Showing;
    // When a dialog does open, the stage stays Showing until End or Forget is called.
    if (!_host.OpenDialog(_type, rewards))
        End();
}

void RewardPresentation::FlyAndEnd(const Rewards& rewards)
{
    IAPPurchaseRewardAnimationManager* flight = IAPPurchaseRewardAnimationManager::Instance;
    if (!flight)
        return End();
    // Added before the flight starts, so that even a flight that completes at once reaches End.
    flight->OnCompleteAction.Add(this, &RewardPresentation::End);
    Fly(rewards);
}

void RewardPresentation::Fly(const Rewards& rewards)
{
    IAPPurchaseRewardAnimationManager* flight = IAPPurchaseRewardAnimationManager::Instance;
    if (!flight)
        return;
    for (const EventRewardParameter& reward : rewards)
        flight->AddRewardParameter(reward);
    flight->DistributeRewards();
}

void RewardPresentation::End()
{
    // The order matters: Forget empties the rewards the counters need, and OnEnd comes last so
    // that a Begin made from it is not wiped out by Forget.
    RefreshCounters(_rewards);
    Forget();
    _host.OnEnd();
}

void RewardPresentation::Forget()
{
    _rewards.clear();
    _stage = Stage::None;
}

void RewardPresentation::RefreshCounters(const Rewards& rewards)
{
    if (HoldsAny(rewards, {EventRewardType::Coins}) && MainMenuMetaController::Instance)
        MainMenuMetaController::Instance->UpdateCoinsText();
    if (HoldsAny(rewards, {EventRewardType::Lives, EventRewardType::InfiniteLives}) && NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->UpdateState();
    // Coins and lives are refreshed once for the whole list, but green cash is applied for each
    // reward: 5 and 10 make two calls.
    for (const EventRewardParameter& reward : rewards)
        if (reward.EventReward == EventRewardType::GreenCash && ProgressionHandler::Exists())
            ProgressionHandler::Instance()->ApplyGreenCashFromCache(reward.RewardQuantity);
}
}
