/*
 * Runs one event through its states, from pending and queued to completed or ended.
 * SetStartingState works out the state from the clock and the saved progress; after that most
 * methods act only in the state they expect and do nothing in others, so a late or repeated call
 * does no harm to the order. A running event goes through UpdatingIcons, PresentingRewards and
 * AcceptingRewards, back by DoneUpdating to Running or on by SetToComplete to Completed. Rewards
 * are paid and saved before they are shown, so a presentation that is cut short costs the player
 * nothing.
 */
#include "BaseEventOrganizer.h"

#include "EventDates.h"

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/menu/popups/PopupManager.h"
#include "game/events/icons/BaseEventIcon.h"
#include "game/events/manager/EventDialogFactory.h"
#include "game/events/manager/EventManager.h"
#include "game/events/rewards/CustomRewardsHandler.h"

#include <algorithm>

namespace Common
{
namespace
{
constexpr std::string_view TAG = "<color=cyan>[BaseEventOrganizer]</color>";

// Tests the handler first, so a true result also means that GetCustomRewards() isn't null;
// PresentEventRewards relies on this.
bool HasIdlePayout(const std::string& eventID)
{
    return EventManager::GetCustomRewards() && CustomRewardsHandler::HasIdlePayout(eventID);
}
}

// Gives the presentation three functions: whether rewards may show now, how to make a dialog for
// them, and what follows when they are done. They hold a Ref instead of a bare pointer, because
// the presentation can call them much later.
BaseEventOrganizer::BaseEventOrganizer()
    : _presentation({[self = Ref<BaseEventOrganizer>(this)] {
                         return self && self->_currentState == EventState::AcceptingRewards &&
                                (self->IsRunning() || self->IsExpired());
                     },
                     [self = Ref<BaseEventOrganizer>(this)](EventRewardPresentationType type, const auto& rewards)
                     { return self->CreateRewardDialog(type, rewards); },
                     [self = Ref<BaseEventOrganizer>(this)]
                     {
                         if (self)
                             self->EndPresentation();
                     }})
{
}

std::shared_ptr<BaseEventOrganizer> BaseEventOrganizer::Own(BaseEventOrganizer* organizer)
{
    // The deleter calls Retire instead of delete, so Retire decides what happens to the organizer
    // once its last owner lets go.
    return {organizer, [](BaseEventOrganizer* ended) { ended->Retire(); }};
}

BaseEventIcon* BaseEventOrganizer::Icon() const
{
    return _icon;
}

// By the clock and the player's progress

TimeSpan BaseEventOrganizer::GetRemainingTime() const
{
    // Becomes negative once the end has passed; nothing is clamped here.
    return EndTime() - EventDates::Now();
}

bool BaseEventOrganizer::IsPending() const
{
    // Asks for the current start in the event data, while IsAheadOfTime asks StartTime().
    return EventDates::Now() < BaseEventData().GetCurrentStartTime();
}

bool BaseEventOrganizer::IsAheadOfTime() const
{
    return EventDates::Now() < StartTime();
}

bool BaseEventOrganizer::CanReschedule() const
{
    // Read once, so that both comparisons use the same moment. The start counts as inside and the
    // end as outside: with a window from 10:00 to 12:00, 10:00 passes and 12:00 doesn't.
    const DateTime now = EventDates::Now();
    return !IsRunning() && BaseEventData().GetCurrentStartTime() <= now && now < BaseEventData().GetCurrentEndTime();
}

bool BaseEventOrganizer::HasMetLevelRequirement(int totalLevelsCompleted) const
{
    return totalLevelsCompleted >= BaseEventData().RequiredLevel();
}

bool BaseEventOrganizer::HasMetIdleRequirement() const
{
    const CustomRewardsHandler* custom = EventManager::GetCustomRewards();
    // A started event isn't locked again when its skins can no longer be unlocked, and without a
    // handler there is nothing to ask. Otherwise a single idle skin that can't be unlocked, in any
    // step, holds the event back.
    if (IsStarted() || !custom)
        return true;
    for (const BaseEventStepData& step : BaseEventData().BaseEventSteps())
        for (const EventRewardParameter& reward : step.StepRewards())
            if (reward.EventReward == EventRewardType::IdleSkin && !custom->IsIdleRewardUnlockable(reward))
                return false;
    return true;
}

bool BaseEventOrganizer::CanQueueFromPending(int totalLevelsCompleted) const
{
    return !BaseEventData().IsDormant() && IsRunning() && HasMetLevelRequirement(totalLevelsCompleted) &&
           HasMetIdleRequirement();
}

bool BaseEventOrganizer::IsOrganizerValid() const
{
    return IsRunning();
}

// Steps

int BaseEventOrganizer::GetCurrentEventStepIndex() const
{
    // Finds the first step that isn't completed, but stops at the final one. Of four steps with 0
    // and 1 completed it gives 2; with all four completed it gives 3, so the result stays a valid
    // index.
    const int last = GetFinalEventStepIndex();
    int index = 0;
    while (index < last && IsStepCompleted(index))
        ++index;
    return index;
}

int BaseEventOrganizer::GetLastCompletedEventStepIndex() const
{
    // Searches from the end and gives -1 when no step is completed. With steps 0 and 2 completed
    // but not 1, this gives 2 while GetCurrentEventStepIndex gives 1.
    int index = GetFinalEventStepIndex();
    while (index >= 0 && !IsStepCompleted(index))
        --index;
    return index;
}

bool BaseEventOrganizer::GetLastStepRewardGiven() const
{
    const int last = GetLastCompletedEventStepIndex();
    // With no completed step nothing is owed, which counts as given; the test also keeps -1 from
    // being used as an index.
    return last < 0 || Progress().BaseEventGoalProgress()[last].StepRewardGiven;
}

bool BaseEventOrganizer::HasRewardsToClaim() const
{
    const ItemView<BaseEventStepSaveData> steps = Progress().BaseEventGoalProgress();
    // Looks at each step up to the last completed one, so an older unpaid step is found even when
    // the newest is paid. GetLastStepRewardGiven sees the newest alone. Starting from -1, the loop
    // doesn't run and the answer is false.
    for (int index = GetLastCompletedEventStepIndex(); index >= 0; --index)
        if (!steps[index].StepRewardGiven)
            return true;
    return false;
}

const std::string& BaseEventOrganizer::GetStartingOrEventDialogKey() const
{
    // An event without a key for a starting dialog opens its event dialog from the beginning.
    const bool isStarting = ShouldShowStartingDialog() && !BaseEventData().StartingDialogKey().empty();
    return isStarting ? BaseEventData().StartingDialogKey() : BaseEventData().EventDialogKey();
}

bool BaseEventOrganizer::UpdatesDone() const
{
    return _currentState == EventState::DoneUpdating || _currentState == EventState::SetToComplete;
}

bool BaseEventOrganizer::IsSameProgress(const std::string&, const std::string& one, const std::string& other) const
{
    return BaseEventInstance().IsSameProgress(one, other);
}

Legible BaseEventOrganizer::GetLegible(const std::string&, const std::string& jsonData) const
{
    return BaseEventInstance().GetLegible(jsonData);
}

// Creation

void BaseEventOrganizer::CreateOrganizer(std::shared_ptr<const BaseEventDataScriptableObject> eventData)
{
    // Comes first, because the lines below already read BaseEventData().
    SetEventData(std::move(eventData));
    RewardPresentationType = BaseEventData().RewardPresentationType();
    CreateOrganizerInternal();
    SetStartingState();
    _payout.Forget();
}

void BaseEventOrganizer::ReloadOrganizer(std::shared_ptr<const BaseEventDataScriptableObject> eventData)
{
    // Has to happen while the old data is still in place: the payment reads its steps, and some of
    // them may be missing from the new data.
    if (LosesGiftsWith(*eventData))
        PayWhatIsLeft();
    SetEventData(std::move(eventData));
    BaseEventInstance().FitTo(BaseEventData());
    SetStartingState();
}

bool BaseEventOrganizer::LosesGiftsWith(const BaseEventDataScriptableObject& changed) const
{
    // Concerns gifts that the player must claim himself. An index equal to the count is already
    // lost: if the change keeps 3 steps, indices 0 to 2 remain, so a last completed index of 3 or
    // more leads to payment and 2 doesn't.
    return !BaseEventInstance().AutomaticallyGiveRewards() && IsStarted() && HasRewardsToClaim() &&
           GetLastCompletedEventStepIndex() >= BaseEventData().CountStepsKeptBy(changed);
}

void BaseEventOrganizer::ReloadSaveData(const std::string& dataKey, const std::string& jsonData)
{
    ReloadSaveDataInternal(dataKey, jsonData);
    // What was being shown belonged to the copy that has just been replaced.
    _presentation.Forget();
    GetRewardsForPresentation(); // whoever was paid has them in his own copy
    SetStartingState();
    // Other data keys say nothing about the run itself. Empty data counts as the present run.
    if (dataKey == EventID())
        _isCopyOfPresentRun = jsonData.empty() || Runs().IsPresent(jsonData);
}

void BaseEventOrganizer::ReloadSaveDataInternal(const std::string&, const std::string& jsonData)
{
    Runs().ReplaceBy(jsonData);
}

void BaseEventOrganizer::CheckTime()
{
    // The old icon goes before the state is worked out anew, since PopulateEvent refuses to make
    // another while one is there.
    DestroyEventIcon();
    SetStartingState();
}

// The order of the tests decides. A dormant event is settled first and returns before
// SetUpStateDependencies. Then HasEnded wins over everything, so a closed run doesn't come back
// when the clock is set back. Expired is asked after Running, and an event that is neither queued
// nor before its start ends up Inactive.
void BaseEventOrganizer::SetStartingState()
{
    Runs().TakeUpPresent();
    SetUpStatePrerequisites();
    // With the flag set, a completed event that is still running starts as Running instead of
    // Completed, and so still gets an update in which the payout can be shown.
    if (HasIdlePayout(EventID()))
        _hasProgressToUpdate = true;
    CheckIdleRewardsGiven();
    if (BaseEventData().IsDormant())
    {
        // What was won in its last run is shown and paid, also when another run would follow.
        _currentState = IsExpired() && !Progress().HasEnded ? EventState::Expired : EventState::Dormant;
        Log::Info("{} Organizing Dormant Event: {} | State: {}", TAG, EventID(), NameOf(_currentState));
        return;
    }
    if (Progress().HasEnded)
        _currentState = EventState::Inactive;
    else if (IsCompleted() && !IsExpired() && !_hasProgressToUpdate)
        _currentState = EventState::Completed;
    else if (IsRunning() && IsStarted())
        _currentState = EventState::Running;
    else if (IsExpired())
        _currentState = EventState::Expired;
    else if (IsQueued())
        _currentState = EventState::Queued;
    else
        _currentState = IsPending() ? EventState::Pending : EventState::Inactive;
    Log::Info("{} Organizing Event: {} | State: {}", TAG, EventID(), NameOf(_currentState));
    SetUpStateDependencies();
}

void BaseEventOrganizer::ForceLockedEventToPending(int totalLevelsCompleted)
{
    // Changes nothing when both requirements are met. Inactive and Dormant events stay as they
    // are, since Pending would make them look as if they were still to come.
    if ((HasMetLevelRequirement(totalLevelsCompleted) && HasMetIdleRequirement()) ||
        _currentState == EventState::Inactive || _currentState == EventState::Dormant)
        return;
    _currentState = EventState::Pending;
    Log::Info("{} Forced Locked Event to Pending: {}", TAG, EventID());
}

void BaseEventOrganizer::SetFromActiveToDormant()
{
    // PayWhatIsLeft goes by the saved progress and not by the state, so it works from whichever
    // state the event is in.
    PayWhatIsLeft();
    _currentState = EventState::Dormant;
    Log::Info("{} {} forced to dormant | State: {}", TAG, EventID(), NameOf(_currentState));
    DestroyEventIcon();
}

// Start

void BaseEventOrganizer::StartQueuedEvent()
{
    PopupManager* popups = PopupManager::Instance;
    const std::string& key = GetStartingOrEventDialogKey();
    // The order of popups may have changed since: what has no place any more would wait for ever.
    const bool isWaiting = popups && popups->HasQueuedPopup(key) && popups->CanShow(key);
    // May be called again while the event is Starting. If its popup still waits in the queue, the
    // call returns and nothing is queued twice; if the popup was lost, the event goes through the
    // start again.
    const bool wasDropped = _currentState == EventState::Starting && !isWaiting;
    if (_currentState != EventState::Queued && !wasDropped)
        return;
    if (!wasDropped)
        Log::Info("{} Starting Queued Event: {}", TAG, EventID());
    _currentState = EventState::Starting;
    // With no dialog to open, or nothing that could queue or make it, the event starts at once
    // instead of waiting for a turn.
    if (!OpensDialogAutomaticallyAtStart() || !popups || !EventDialogFactory::Instance)
        return PopulateQueuedEvent();
    if (!popups->CanShow(key))
    {
        Log::Warning("{} The event {} starts without its dialog {}, which is no popup or has no place in their order",
                     TAG, EventID(), key);
        return Start(false);
    }
    // The condition looks at the state again, because the event may have run out or been reset
    // while the popup waited. The state stays Starting until the second function runs.
    popups->AddPopupToQueue(
        key,
        [self = Ref<BaseEventOrganizer>(this)]
        { return self && self->_currentState == EventState::Starting && self->IsOrganizerValid(); },
        [self = Ref<BaseEventOrganizer>(this)] { self->PopulateQueuedEvent(); }, false, false, false);
}

void BaseEventOrganizer::PopulateQueuedEvent()
{
    Start(OpensDialogAutomaticallyAtStart());
}

void BaseEventOrganizer::Start(bool showsDialog)
{
    UpdateQueuedEvent();
    // The icon is made before the dialog, because ShowEventDialog hands it over.
    PopulateEvent();
    if (EventDialogFactory::Instance)
        EventDialogFactory::Instance->OrderIcons();
    // A failing dialog mustn't keep FinishStartingQueuedEvent from running: that call marks the
    // run as started and saves it.
    if (showsDialog)
        Guard([&] { ShowEventDialog(true); }, [&] { return "The first dialog of " + EventID(); });
    FinishStartingQueuedEvent();
}

void BaseEventOrganizer::ShowEventDialog(bool wasAutoStarted)
{
    if (EventDialogFactory::Instance)
        EventDialogFactory::Instance->CreateEventDialog(GetStartingOrEventDialogKey(), EventID(), _icon,
                                                        wasAutoStarted);
}

void BaseEventOrganizer::FinishStartingQueuedEvent()
{
    if (_currentState != EventState::Starting)
        return;
    Log::Info("{} Finished Starting Queued Event: {}", TAG, EventID());
    _currentState = EventState::Running;
    // Has to be set before Save, or the next session would find a run that hasn't started and take
    // it for a new one.
    Progress().Started = true;
    BaseEventInstance().Save();
    if (EventManager::Instance)
        EventManager::Instance->CountRun(EventID());
}

void BaseEventOrganizer::PopulateEvent()
{
    Log::Info("{} Populating Event: {}", TAG, EventID());
    // An icon that is already there is kept and the call ends with an error in the log; a second
    // one would leave the first without an owner.
    if (_icon)
    {
        const auto word = [](bool value) { return value ? "True" : "False"; };
        Log::Error("Duplicate Event Icon: {} Started: {} Completed: {} Expired: {} Step Index: {}", EventID(),
                   word(IsStarted()), word(Progress().Completed), word(IsExpired()), GetLastCompletedEventStepIndex());
        return;
    }
    const BaseEventDataScriptableObject& data = BaseEventData();
    // Without a factory _icon stays null. The rest of the class allows for that, and
    // UpdateRunningEventIcons then reports in the icon's place.
    if (EventDialogFactory::Instance)
        _icon = EventDialogFactory::Instance->CreateIcon(data.EventIconKey(), data.EventID(), data.IconLocation(),
                                                         data.PreferredIconSlot());
}

void BaseEventOrganizer::DestroyEventIcon()
{
    if (!_icon)
        return;
    EventDialogFactory* factory = EventDialogFactory::Instance;
    // The factory gets a reference to the icon, so it has to let go of it before the icon is
    // destroyed. The remaining icons are scaled last, when this one no longer counts.
    if (factory)
        factory->RemoveIcon(*_icon);
    _icon->DestroyIcon();
    _icon = nullptr;
    if (factory)
        factory->ScaleIcons(BaseEventData().IconLocation(), 0);
}

// Progress

bool BaseEventOrganizer::FlagHasIdleRewardsToGive()
{
    if (!HasIdlePayout(EventID()))
        return false;
    // Skips the icon update: the next UpdateRunningEvent finds PresentingRewards and goes straight
    // to paying and showing.
    _currentState = EventState::PresentingRewards;
    _hasProgressToUpdate = true;
    return true;
}

// Takes one stage for each call. From Running it starts the icon; once IconUpdateDone has chosen
// PresentingRewards, a later call pays and shows. In other states it waits.
void BaseEventOrganizer::UpdateRunningEvent()
{
    if (_currentState == EventState::Running)
        return UpdateRunningEventIcons();
    if (_currentState != EventState::PresentingRewards)
        return;
    // Pays before showing, since the presentation takes its list from what the payout has
    // gathered.
    GiveRewards(false);
    PresentEventRewards();
}

void BaseEventOrganizer::UpdateRunningEventIcons()
{
    if (_currentState != EventState::Running)
        return;
    Log::Info("{} Update Running Event: {}", TAG, EventID());
    // Set before the icon is called: IconUpdateDone ignores reports in other states, and one may
    // arrive before UpdateProgress returns.
    _currentState = EventState::UpdatingIcons;
    if (_icon)
        _icon->UpdateProgress(EventID());
    else
        IconUpdateDone();
}

void BaseEventOrganizer::IconUpdateDone()
{
    if (_currentState != EventState::UpdatingIcons && _currentState != EventState::ExpiringIcons)
        return;
    // Where players claim rewards themselves, a completed step stays unpaid during a normal update
    // and the state becomes DoneUpdating. When the event expires the same step is paid, as there
    // is no later chance to claim it.
    const bool isPaidNow = BaseEventInstance().AutomaticallyGiveRewards() || _currentState == EventState::ExpiringIcons;
    if (HasRewardsToClaim() && isPaidNow)
        _currentState = EventState::PresentingRewards;
    else if (_currentState == EventState::UpdatingIcons && IsCompleted())
    {
        // The menu was left while the last reward showed.
        _currentState = EventState::AcceptingRewards;
        // Needs AcceptingRewards, hence the line above. It moves on to SetToComplete if the run is
        // marked Completed, otherwise to DoneUpdating.
        AcceptEventRewards();
    }
    else
        _currentState = EventState::DoneUpdating;
}

void BaseEventOrganizer::OnUpdateComplete()
{
    if (_currentState != EventState::DoneUpdating)
        return;
    // From here on SetStartingState may treat a completed event as Completed again.
    _hasProgressToUpdate = false;
    _currentState = HasPostUpdateTask() ? EventState::RunningPostUpdateTask : EventState::Running;
}

void BaseEventOrganizer::ResetRunningEventState()
{
    // These three states are kept, because going back to Running would drop an open dialog, a
    // payment still to come or the completion. AcceptingRewards isn't among them: its rewards are
    // already paid, and IconUpdateDone picks up a completed run on the next update.
    if (_currentState == EventState::ShowingPopupDialog || _currentState == EventState::PresentingRewards ||
        _currentState == EventState::SetToComplete)
        return;
    _currentState = EventState::Running;
    _presentation.Forget();
}

// Rewards

// Everything that belongs to the player changes in this one call, and so reaches his preferences whole or not at all.
void BaseEventOrganizer::GiveRewards(bool excludeCurrentIndex, const std::string& productID,
                                     const std::string& sourceOverride, const std::string& subsourceOverride)
{
    // Turns the index into a count. With 2 as the last completed index the loop covers steps 0 to
    // 2, or 0 and 1 when the current one is excluded. With -1 the limit is 0 or -1 and nothing is
    // paid. Steps that were paid earlier are passed to the payout as well.
    const int limit = GetLastCompletedEventStepIndex() + (excludeCurrentIndex ? 0 : 1);
    for (int index = 0; index < limit; ++index)
        GiveRewardsForStep(index, productID, sourceOverride, subsourceOverride);
    BaseEventSaveData& progress = Progress();
    // The run counts as complete when the final step has been paid, not when its goal is reached.
    // Testing Completed as well keeps the analytics event to one for each run.
    if (progress.BaseEventGoalProgress()[GetFinalEventStepIndex()].StepRewardGiven && !progress.Completed)
    {
        if (AnalyticsManager::Instance)
            AnalyticsManager::Instance->SendEventEventComplete(BaseEventData().AnalyticsID());
        progress.Completed = true;
    }
    SavePaidRewards();
}

void BaseEventOrganizer::SavePaidRewards()
{
    // The event's own save is written only for a run that is going on or has expired; the player's
    // data goes to the cloud in either case.
    if (IsRunning() || IsExpired())
        BaseEventInstance().Save();
    ProgressionHandler::SavePlayerToCloud();
}

void BaseEventOrganizer::GiveRewardsForStep(int stepIndex, const std::string& productID,
                                            const std::string& sourceOverride, const std::string& subsourceOverride)
{
    _payout.Pay(stepIndex, BaseEventData(), Progress(), {productID, sourceOverride, subsourceOverride});
}

void BaseEventOrganizer::PresentEventRewards()
{
    if (_currentState != EventState::PresentingRewards)
        return;
    Log::Info("{} Presenting Rewards for Event: {}", TAG, EventID());
    // Set before anything is shown: the presentation asks for this state before it shows rewards,
    // and AcceptEventRewards does nothing without it.
    _currentState = EventState::AcceptingRewards;
    if (_icon)
        _icon->UpdateNotifiers(); // nothing is left to take
    const std::vector<EventRewardParameter> rewards = GetRewardsForPresentation();
    // Shown apart from the list, so an idle payout appears even when there are no other rewards.
    if (HasIdlePayout(EventID()))
        EventManager::GetCustomRewards()->PresentIdlePayout(EventID());
    // With nothing to show, the presentation is ended directly, so that the event doesn't stay in
    // AcceptingRewards.
    if (rewards.empty())
        _presentation.End();
    else
        PresentEventRewardsInternal(rewards);
}

std::vector<EventRewardParameter> BaseEventOrganizer::GetRewardsForPresentation()
{
    return _payout.TakeRewards();
}

void BaseEventOrganizer::PresentEventRewardsInternal(const std::vector<EventRewardParameter>& rewardsToGive)
{
    _presentation.Begin(EventID(), RewardPresentationType, rewardsToGive);
}

void BaseEventOrganizer::QueueRewardPopup()
{
    if (_currentState == EventState::AcceptingRewards)
        _presentation.AskForTurn();
}

void BaseEventOrganizer::ForgetPresentation()
{
    // Ends the presentation instead of forgetting it, because the event still has to leave
    // AcceptingRewards.
    if (_currentState == EventState::AcceptingRewards)
        _presentation.End();
}

void BaseEventOrganizer::EndPresentation()
{
    // A dialog may have switched the type to DIALOG_AUTO for one presentation; the next one uses
    // the type from the event data again.
    RewardPresentationType = BaseEventData().RewardPresentationType();
    AcceptEventRewards();
}

bool BaseEventOrganizer::CreateRewardDialog(EventRewardPresentationType type,
                                            const std::vector<EventRewardParameter>& rewards)
{
    switch (type)
    {
    case EventRewardPresentationType::DIALOG_INTERACTIVE: return CreateInteractableEventRewardDialog(rewards);
    case EventRewardPresentationType::DIALOG_CHEST: return CreateChestEventRewardDialog(rewards);
    // DIALOG_AUTO also comes here and gets the ordinary dialog.
    default: return CreateEventRewardDialog(rewards);
    }
}

EventDialogFactory::DoneWithRewards BaseEventOrganizer::TellWhenDone()
{
    // A dialog can close after its organizer is gone, so the Ref is tested before it is used.
    return [self = Ref<BaseEventOrganizer>(this)](EventRewardPresentationType presentationType,
                                                  const std::vector<EventRewardParameter>& rewards,
                                                  EventRewardDialogDoneStatus doneStatus)
    {
        if (self)
            self->OnDoneWithRewardDialog(presentationType, rewards, doneStatus);
    };
}

bool BaseEventOrganizer::CreateEventRewardDialog(const std::vector<EventRewardParameter>& rewardsToGive)
{
    return EventDialogFactory::Instance->CreateEventRewardDialog(
        TellWhenDone(), rewardsToGive, BaseEventData().EventTitleText().Get(), false, "default");
}

bool BaseEventOrganizer::CreateChestEventRewardDialog(const std::vector<EventRewardParameter>& rewardsToGive)
{
    // The exchange uses up the chest type: it holds for this dialog, and the next one gets None
    // unless it is set again.
    return EventDialogFactory::Instance->CreateChestEventRewardDialog(
        TellWhenDone(), rewardsToGive, BaseEventData().EventTitleText().Get(), false, "CHEST",
        std::exchange(RewardChestType, Common::ChestRewardType::None), "default");
}

bool BaseEventOrganizer::CreateInteractableEventRewardDialog(const std::vector<EventRewardParameter>& rewardsToGive)
{
    return EventDialogFactory::Instance->CreateInteractableEventRewardDialog(
        TellWhenDone(), rewardsToGive, BaseEventData().EventTitleText().Get(), false, GetLastCompletedEventStepIndex(),
        "default");
}

void BaseEventOrganizer::OnDoneWithRewardDialog(EventRewardPresentationType presentationType,
                                                const std::vector<EventRewardParameter>& rewards,
                                                EventRewardDialogDoneStatus doneStatus)
{
    // A dialog that closes after the event was reset or completed mustn't move the state any more.
    if (_currentState != EventState::AcceptingRewards)
        return;
    const bool isAutomatic = presentationType == EventRewardPresentationType::DIALOG_AUTO;
    if (presentationType == EventRewardPresentationType::SLOTTED)
        _presentation.FlyAndEnd(rewards);
    else if (isAutomatic && doneStatus == EventRewardDialogDoneStatus::NEW_POPUP)
    {
        // NEW_POPUP sends the same rewards through the presentation once more, where they wait for
        // a turn. REMAKE below builds the dialog right away. Neither ends the presentation, so the
        // state stays AcceptingRewards.
        RewardPresentationType = EventRewardPresentationType::DIALOG_AUTO;
        PresentEventRewardsInternal(rewards);
    }
    else if (isAutomatic && doneStatus == EventRewardDialogDoneStatus::REMAKE && EventDialogFactory::Instance)
        CreateEventRewardDialog(rewards);
    else
        _presentation.End();
}

// Leaves AcceptingRewards by one of two ways. An unfinished run goes to DoneUpdating and can
// return to Running; a completed one waits in SetToComplete for CompleteEvent. Since the state
// changes first, a second call returns early and the statistic grows by one, not two.
void BaseEventOrganizer::AcceptEventRewards()
{
    if (_currentState != EventState::AcceptingRewards)
        return;
    if (!Progress().Completed)
    {
        _currentState = EventState::DoneUpdating;
        if (_icon)
            _icon->UpdateNotifiers(); // others may still wait
        return;
    }
    _currentState = EventState::SetToComplete;
    if (ProgressionHandler::Exists())
        ProgressionHandler::Instance()->AddProfileStatValue(ProfileStatType::EVENTS_COMPLETED, 1);
}

void BaseEventOrganizer::GiveRewardsForStepIdle(const EventRewardParameter& rewardParameter,
                                                const std::string& analyticsSource,
                                                const std::string& analyticsSubsource)
{
    if (CustomRewardsHandler* custom = EventManager::GetCustomRewards())
        custom->QueueIdleEventReward(rewardParameter, analyticsSource, analyticsSubsource);
}

// Purchases

std::vector<EventRewardParameter> BaseEventOrganizer::GetGoods(const std::string& productID) const
{
    return BaseEventData().GetGoods(productID);
}

void BaseEventOrganizer::TakePurchase(const std::string& productID, const std::vector<EventRewardParameter>& ordered,
                                      bool onValidDialogTargetScene)
{
    // OnIAPSuccess gets only the product ID, so the payout has to know the ordered goods before
    // the call.
    _payout.SetOrdered(ordered);
    OnIAPSuccess(productID, onValidDialogTargetScene);
    _payout.SetOrdered({}); // what is paid later wasn't ordered with it
}

void BaseEventOrganizer::OnIAPSuccess(const std::string&, bool)
{
    Log::Info("{} OnIAPSuccess Running Event: {}", TAG, EventID());
}

void BaseEventOrganizer::OnIAPFailed()
{
    Log::Info("{} OnIAPFailed Running Event: {}", TAG, EventID());
}

// End

void BaseEventOrganizer::CompleteEvent()
{
    if (_currentState != EventState::SetToComplete)
        return;
    Log::Info("{} Completed Event: {}", TAG, EventID());
    _currentState = EventState::Completed;
    // Otherwise the next SetStartingState would skip Completed and take the event for Running.
    _hasProgressToUpdate = false;
    CompleteEventInternal();
}

void BaseEventOrganizer::ExpireEvent()
{
    _currentState = EventState::Expired;
    // The icon stays visible until the event has ended, but no longer opens a dialog.
    if (_icon)
        _icon->DisableButton();
}

void BaseEventOrganizer::UpdateExpiredEventIcons()
{
    if (_currentState != EventState::Expired)
        return;
    Log::Info("{} Update Expired Event: {}", TAG, EventID());
    // In this state IconUpdateDone pays every unclaimed reward, also for events whose rewards are
    // normally claimed by hand.
    _currentState = EventState::ExpiringIcons;
}

void BaseEventOrganizer::EndEvent()
{
    if (_currentState != EventState::Expired)
        return;
    Log::Info("{} Ending Running Event: {}", TAG, EventID());
    // Set first, because FinishEndingEvent works from this state alone.
    _currentState = EventState::WaitingToEnd;
    _hasProgressToUpdate = false;
    // If the event data already has a new window open, the old run ends at once instead of holding
    // it up. Otherwise, an event that doesn't end by itself stays in WaitingToEnd with its icon in
    // the expired state.
    if (FinishesEndingAutomatically() || CanReschedule())
        FinishEndingEvent();
    else if (_icon)
        _icon->ShowExpiredState();
}

void BaseEventOrganizer::ForceEndEvent()
{
    // An event that waits for its player is left alone, unless a new window has opened in the
    // meantime.
    if (_currentState != EventState::WaitingToEnd || (!FinishesEndingAutomatically() && !CanReschedule()))
        return;
    Log::Info("{} Force Ending Running Event: {}", TAG, EventID());
    FinishEndingEvent();
}

void BaseEventOrganizer::FinishEndingEvent()
{
    if (_currentState != EventState::WaitingToEnd)
        return;
    // Payment comes before HasEnded is saved, because an ended run starts as Inactive and isn't
    // updated again.
    PayWhatIsLeft();
    Log::Info("{} Ended Event: {}", TAG, EventID());
    _currentState = EventState::Ended;
    DestroyEventIcon();
    // A run that never started has nothing to close, so no save is written for it.
    if (!IsStarted())
        return;
    Progress().HasEnded = true; // and not deleted: the clock may be ahead
    BaseEventInstance().Save();
}

void BaseEventOrganizer::PayWhatIsLeft()
{
    // Without this test an event that was paid in full would be saved and shown again at each end.
    if (!IsStarted() || !HasRewardsToClaim())
        return;
    GiveAllRewards();
    BaseEventInstance().Save(); // its end may be tried again after the next start
    // Flies the rewards without a dialog, so there is nothing to wait for and the state stays as
    // the caller set it.
    RewardPresentation::Fly(GetRewardsForPresentation());
}

void BaseEventOrganizer::CleanEvent()
{
    DestroyEventIcon();
    // Removes the saved run altogether, where FinishEndingEvent keeps it with HasEnded set. Unpaid
    // rewards aren't looked at here, so they have to be paid before.
    BaseEventInstance().Delete();
}
}
