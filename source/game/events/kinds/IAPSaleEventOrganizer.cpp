/*
 * Runs a sale whose steps can be bought in any order. An automatic update finds a due popup, notes
 * the date and sets a state; UpdateRunningEvent then acts on that state, by queueing the dialog or
 * presenting rewards. Purchases and free steps both go through GiveRewards, which pays and decides
 * on completion before anything is presented. The date of the last popup is shared: it tells which
 * intervals are used up and, with a separate active duration, when the icon's time ends. The
 * initial offer reuses all this with times of its own.
 */
#include "IAPSaleEventOrganizer.h"

#include "game/shop/purchases/IAPPurchaseRewardAnimationManager.h"
#include "game/shop/purchases/IAPDialogsController.h"
#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/menu/popups/PopupManager.h"
#include "game/events/EventDates.h"
#include "game/events/EventKinds.h"
#include "game/events/manager/EventManager.h"
#include "game/events/rewards/CustomRewardsHandler.h"

#include <algorithm>

namespace Common
{
namespace
{
AT_START(EventKinds::Add<IAPSaleEventDataScriptableObject, IAPSaleEventOrganizer>());
// This pairing of data and organizer is what the cast of _eventData in UpdateQueuedEvent relies
// on.
AT_START(EventKinds::Add<IAPInitialOfferEventDataScriptableObject, IAPInitialOfferEventOrganizer>());
}

// Each step stands for itself, so a later one may be completed before an earlier one. The index
// isn't checked here.
bool IAPSaleEventOrganizer::IsStepCompleted(int stepIndex) const
{
    return Progress().BaseEventGoalProgress()[stepIndex].StepRewardGiven;
}

// When it shows itself

bool IAPSaleEventOrganizer::ShouldShowPopup() const
{
    // An interval is due when its moment has come and lies after the last popup. With intervals of
    // 1 and 3 days and the last popup at day 0, day 1.5 gives true; once 1.5 is noted, nothing is
    // due until day 3. A player who stays away until day 4 gets one popup for both.
    const IAPSaleEventSaveData& progress = _eventInstance->IAPSaleEventProgress();
    const DateTime now = EventDates::Now();
    for (int index = 0; index < _eventData->NumPopupIntervals(); ++index)
    {
        const DateTime due = progress.GetFirstPopupDate() + _eventData->GetPopupIntervalFormatted(index);
        if (due <= now && due > progress.GetLastPopupDate())
            return true;
    }
    return false;
}

// The earlier of the event's end and the last popup plus the active duration. With an end at day 7
// and a duration of 1 day, a popup at day 3 gives day 4, and one at day 6.5 gives day 7.
DateTime IAPSaleEventOrganizer::GetIconActiveEndTime() const
{
    const DateTime end = EndTime();
    if (!_eventData->UseSeparateActiveDuration())
        return end;
    return std::min(end, _eventInstance->IAPSaleEventProgress().GetLastPopupDate() +
                             _eventData->GetActiveDurationFormatted());
}

// Negative once that end has passed; it isn't cut off at zero.
TimeSpan IAPSaleEventOrganizer::GetRemainingTime() const
{
    return GetIconActiveEndTime() - EventDates::Now();
}

// With a separate active duration the base call is left out while the icon's time is over. The
// next popup moves the last date forward, and with it that time.
void IAPSaleEventOrganizer::PopulateEvent()
{
    if (!_eventData->UseSeparateActiveDuration() || GetIconActiveEndTime() >= EventDates::Now())
        EventOrganizerOf::PopulateEvent();
}

bool IAPSaleEventOrganizer::UpdateEventProgress_Automatic(EventLastGameProgressData*)
{
    if (!ShouldShowPopup())
        return false;
    // Noted and saved before the dialog is queued. Otherwise ShouldShowPopup would find the same
    // interval due again at the next update.
    _eventInstance->IAPSaleEventProgress().SetLastPopupDate(EventDates::Now());
    _eventInstance->Save();
    _currentState = EventState::ShowingPopupDialog;
    _hasProgressToUpdate = true;
    return true;
}

// It shows itself now. Its record may be older: as old as the end of the last run.
void IAPSaleEventOrganizer::UpdateQueuedEvent()
{
    _eventInstance->IAPSaleEventProgress().CountIntervalsFrom(EventDates::Now());
}

void IAPSaleEventOrganizer::UpdateRunningEvent()
{
    if (_currentState == EventState::PresentingRewards)
        return PresentEventRewards();
    if (_currentState != EventState::ShowingPopupDialog)
        return;
    // The dialog is only queued here, so the first callback asks whether the organizer still
    // exists and is valid. The second uses self without asking again.
    if (PopupManager::Instance)
        PopupManager::Instance->AddPopupToQueue(
            GetStartingOrEventDialogKey(),
            [self = Ref<IAPSaleEventOrganizer>(this)] { return self && self->IsOrganizerValid(); },
            [self = Ref<IAPSaleEventOrganizer>(this)] { self->AutoShowEventDialog(); }, false, false, true);
    // Leaves the showing state at once, or each further update would queue the dialog again.
    _currentState = EventState::DoneUpdating;
}

// What is bought or taken

// Two devices may buy the same: the second purchase is no step any more, but its goods are paid for.
bool IAPSaleEventOrganizer::TakesPurchase(const std::string& productID) const
{
    const std::vector<IAPEventStepData>& steps = _eventData->IAPSaleEventSteps();
    // One open step is enough. A completed step with the same product doesn't stop the search.
    for (std::size_t index = 0; IsStarted() && index < steps.size(); ++index)
        if (steps[index].ProductID == productID && !IsStepCompleted(static_cast<int>(index)))
            return true;
    return false;
}

// Goes through all steps, not just up to the first match, so a product that stands in two steps
// pays both. The first argument has no effect here.
void IAPSaleEventOrganizer::GiveRewards(bool, const std::string& productID, const std::string& sourceOverride,
                                        const std::string& subsourceOverride)
{
    const std::vector<IAPEventStepData>& steps = _eventData->IAPSaleEventSteps();
    int paid = 0;
    for (int index = 0; index < static_cast<int>(steps.size()); ++index)
    {
        if (steps[static_cast<std::size_t>(index)].ProductID == productID)
            GiveRewardsForStep(index, productID, sourceOverride, subsourceOverride);
        // Counted after the payment, so the step just paid can be in the sum. If 2 steps are
        // needed out of 3, steps 0 and 2 are enough.
        paid += IsStepCompleted(index);
    }
    // Set before SavePaidRewards, so that call already finds the event completed.
    if (paid >= _eventData->NumStepsForCompletion())
        Progress().Completed = true;
    SavePaidRewards();
}

void IAPSaleEventOrganizer::OnIAPSuccess(const std::string& productID, bool onValidDialogTargetScene)
{
    // Noted now, because the rewards are presented in a later update and the flight depends on
    // where the purchase came back.
    _iapReturnedOnMainMenuScene = MainMenuInputController::Instance != nullptr;
    EventOrganizerOf::OnIAPSuccess(productID, onValidDialogTargetScene);
    GiveRewards(false, productID);
    // The goods are given by now, whatever the state of the event. Only a running or expired one
    // goes on to present them.
    if (!IsRunning() && !IsExpired())
        return;
    _currentState = EventState::PresentingRewards;
    _hasProgressToUpdate = true;
}

// Free steps share one product ID, so a single call takes all of them together.
bool IAPSaleEventOrganizer::UpdateEventProgress_Manual()
{
    GiveRewards(false, IAPEventStepData::FREEPRODUCTID);
    _iapReturnedOnMainMenuScene = MainMenuInputController::Instance != nullptr;
    _currentState = EventState::PresentingRewards;
    _hasProgressToUpdate = true;
    return true;
}

void IAPSaleEventOrganizer::PresentEventRewardsInternal(const std::vector<EventRewardParameter>& rewardsToGive)
{
    IAPPurchaseRewardAnimationManager* flight = IAPPurchaseRewardAnimationManager::Instance;
    const auto canFly = [](const EventRewardParameter& reward)
    { return reward.EventReward != EventRewardType::IdleSkin; };
    // Without a flight manager, away from the main menu, or with nothing but idle skins, there is
    // nothing to animate and the rewards are accepted at once. An empty list ends here too. A
    // mixed list flies without its skins.
    if (!flight || !_iapReturnedOnMainMenuScene || std::ranges::none_of(rewardsToGive, canFly))
        return AcceptEventRewards();
    for (const EventRewardParameter& reward : rewardsToGive)
        if (canFly(reward))
            flight->AddRewardParameter(reward);
    // Acceptance waits for the end of the flight, so it must be hooked up before the rewards are
    // sent off.
    flight->OnCompleteAction.Add(this, &IAPSaleEventOrganizer::AcceptEventRewards);
    // The page that thanks for a purchase sends them off when it closes.
    const IAPDialogsController* dialogs = IAPDialogsController::Instance;
    if (!dialogs || (!dialogs->AttemptingToShowDialog() && !dialogs->IsShowingIAPDialog()))
        flight->DistributeRewards();
}

void IAPSaleEventOrganizer::GiveRewardsForStepIdle(const EventRewardParameter& rewardParameter,
                                                   const std::string& analyticsSource,
                                                   const std::string& analyticsSubsource)
{
    if (CustomRewardsHandler* custom = EventManager::GetCustomRewards())
        custom->SaveIdlePayout(EventID(), rewardParameter, analyticsSource, analyticsSubsource);
}

// Completes the event from skins the player already has, without a purchase in this run.
void IAPSaleEventOrganizer::CheckIdleRewardsGiven()
{
    const CustomRewardsHandler* custom = EventManager::GetCustomRewards();
    if (!custom || Progress().Completed)
        return;
    int given = 0;
    // This counts idle skins, not steps: if 2 are needed, two skins given before complete the
    // event.
    for (const IAPEventStepData& step : _eventData->IAPSaleEventSteps())
        for (const EventRewardParameter& reward : step.StepRewards())
            given += reward.EventReward == EventRewardType::IdleSkin && custom->HasIdleRewardBeenGiven(reward);
    // The test for zero keeps an event without given skins open even when the needed number is 0.
    if (given == 0 || given < _eventData->NumStepsForCompletion())
        return;
    Progress().Completed = true;
    _eventInstance->Save();
}

// The offer that comes once

void IAPInitialOfferEventOrganizer::CreateOrganizerInternal()
{
    // UpdateQueuedEvent casts the instance to this type, so it must be created as such here.
    _eventInstance = std::make_unique<IAPInitialOfferEvent>();
    _eventInstance->Load(*_eventData);
}

void IAPInitialOfferEventOrganizer::UpdateQueuedEvent()
{
    // The base starts the popup intervals now; then the offer's own start and end are set, also
    // from now. Both are needed, or the popups would count from an older run.
    IAPSaleEventOrganizer::UpdateQueuedEvent();
    static_cast<IAPInitialOfferEvent&>(*_eventInstance)
        .UpdateStartAndEndTime(static_cast<const IAPInitialOfferEventDataScriptableObject&>(*_eventData));
}
}
