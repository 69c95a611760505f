#pragma once

#include "BaseEvent.h"
#include "EventRuns.h"

#include "engine/core/Ref.h"
#include "game/events/manager/EventLastGameProgressData.h"
#include "game/events/rewards/RewardPresentation.h"
#include "game/events/rewards/StepPayout.h"

#include <functional>
#include <memory>

namespace Common
{
class BaseEventIcon;

// Leads one event through its life: it waits, starts, takes in what levels bring, shows and pays its rewards, and ends.
// The EventManager asks it to go on; icons and dialogs report back. An operation called in another state than its own
// does nothing. Without a menu (no icons, no dialogs, no popups) everything that would be shown counts as shown.
// What is virtual, a kind may do in its own way; EventKinds.h says how to write one.
class BaseEventOrganizer : public Referable
{
public:
    enum class EventState
    {
        Pending, // not yet, or not for this player
        Queued,
        Starting, // its first dialog waits for its turn
        Running,
        ShowingPopupDialog,
        UpdatingIcons,
        ExpiringIcons,
        PresentingRewards,
        AcceptingRewards,
        DoneUpdating,
        RunningPostUpdateTask,
        Expired,
        WaitingToEnd,
        Ended,
        SetToComplete,
        Completed,
        Inactive,
        Dormant
    };

    BaseEventOrganizer();
    // The owner of an organizer made with new; tasks that still run keep its memory.
    static std::shared_ptr<BaseEventOrganizer> Own(BaseEventOrganizer* organizer);

    virtual const BaseEventDataScriptableObject& BaseEventData() const = 0;
    virtual std::shared_ptr<const BaseEventDataScriptableObject> GetEventData() const = 0;
    virtual BaseEvent& BaseEventInstance() const = 0;
    BaseEventSaveData& Progress() const { return BaseEventInstance().BaseEventProgress(); }
    const std::string& EventID() const { return BaseEventData().EventID(); }

    EventState CurrentState() const { return _currentState; }
    bool HasProgressToUpdate() const { return _hasProgressToUpdate; }
    BaseEventIcon* Icon() const;
    bool DialogIsOpen() const { return _dialogIsOpen; }
    void SetDialogIsOpen(bool isOpen) { _dialogIsOpen = isOpen; }
    EventRewardPresentationType RewardPresentationType = EventRewardPresentationType::DIALOG_AUTO;
    Common::ChestRewardType RewardChestType = Common::ChestRewardType::None; // for the next chest only

    // By the clock and the player's progress.
    DateTime StartTime() const { return Progress().GetStartTime(); }
    DateTime EndTime() const { return Progress().GetEndTime(); }
    virtual TimeSpan GetRemainingTime() const;
    bool IsStarted() const { return Progress().Started; }
    bool IsRunning() const { return Progress().IsOn(); }
    bool IsExpired() const { return Progress().IsSaveDataExpired(); }
    bool IsQueued() const { return IsRunning() && !IsStarted(); }
    bool IsPending() const;
    bool IsPastEndTime() const { return Progress().IsOver(); }
    bool IsAheadOfTime() const; // it has begun, or seemed about to, while the clock was ahead
    bool CanReschedule() const; // the next run is on already
    virtual bool IsCompleted() const { return Progress().Completed; }
    bool HasMetLevelRequirement(int totalLevelsCompleted) const;
    bool HasMetIdleRequirement() const;
    bool CanQueueFromPending(int totalLevelsCompleted) const;
    virtual bool IsOrganizerValid() const; // may its popups open?

    // Steps count from 0.
    virtual bool IsStepCompleted(int stepIndex) const = 0;
    int GetCurrentEventStepIndex() const; // the first one that isn't completed, or the last
    int GetFinalEventStepIndex() const { return BaseEventData().GetFinalStepIndex(); }
    int GetLastCompletedEventStepIndex() const; // -1 when there is none
    virtual bool GetLastStepRewardGiven() const;
    virtual bool HasRewardsToClaim() const; // of any completed step
    bool IsFinalStepCompleted() const { return IsStepCompleted(GetFinalEventStepIndex()); }

    virtual bool OpensDialogAutomaticallyAtStart() const = 0;
    virtual bool FinishesEndingAutomatically() const { return BaseEventInstance().FinishesEndingAutomatically(); }
    virtual bool ShouldShowStartingDialog() const { return false; }
    const std::string& GetStartingOrEventDialogKey() const;
    bool UpdatesDone() const;

    // What a kind adds to the questions that the game asks of all events.
    virtual std::optional<EventGoalSubTypePair> GetCollectedGoal() const { return {}; } // counted in levels
    virtual int GetExtraMaxLives() const { return 0; }
    // Another event of its kind has to end first.
    virtual bool IsWaitingForOther() const { return false; }

    // A second record that it keeps beside its progress, stored under this name; "" for none.
    virtual std::string GetSecondDataKey() const { return ""; }
    virtual std::string GetSecondData() const { return ""; }
    virtual bool IsSameProgress(const std::string& dataKey, const std::string& one, const std::string& other) const;
    virtual Legible GetLegible(const std::string& dataKey, const std::string& jsonData) const;

    // Creation.
    void CreateOrganizer(std::shared_ptr<const BaseEventDataScriptableObject> eventData);
    void ReloadOrganizer(std::shared_ptr<const BaseEventDataScriptableObject> eventData);
    // Gifts wait for the player's hand, and the event will no longer have their steps, or have others in their place.
    bool LosesGiftsWith(const BaseEventDataScriptableObject& changed) const;
    void ReloadSaveData(const std::string& dataKey, const std::string& jsonData);
    void CheckTime(); // after the clock was put right
    void ForceLockedEventToPending(int totalLevelsCompleted);
    void SetFromActiveToDormant();

    // Start.
    void QueuePendingEvent() { _currentState = EventState::Queued; }
    void StartQueuedEvent();
    void PopulateQueuedEvent();
    void FinishStartingQueuedEvent();
    virtual void PopulateEvent(); // makes its icon
    void ShowEventDialog(bool wasAutoStarted);
    void AutoShowEventDialog() { ShowEventDialog(true); }
    void DestroyEventIcon();

    // Progress. A won level of these modes counts, or each visit to the main menu after the one that starts the event.
    virtual bool CanUpdateGameEventProgress(const std::string& /*lastGameMode*/) const { return false; }
    virtual bool CanUpdateMetaEventProgress() const { return false; }
    // Takes in what the last level brought; none for progress made elsewhere. True when there is something to show.
    virtual bool UpdateEventProgress_Automatic(EventLastGameProgressData* /*lastGameProgressData*/) { return false; }
    virtual bool UpdateEventProgress_Manual() { return false; } // the player asked for it
    void ForceProgressUpdate() { _hasProgressToUpdate = true; }
    bool FlagHasIdleRewardsToGive();

    // One pass: icon, rewards, and what comes after.
    virtual void UpdateRunningEvent(); // its icon first, then what was won
    void UpdateRunningEventIcons();
    virtual void IconUpdateDone();
    void OnUpdateComplete();
    virtual bool HasPostUpdateTask() const { return false; }
    virtual void RunPostUpdateTask() {}
    void ResetRunningEventState();

    // Rewards.
    virtual void GiveRewards(bool excludeCurrentIndex, const std::string& productID = "",
                             const std::string& sourceOverride = "", const std::string& subsourceOverride = "");
    std::vector<EventRewardParameter> GetPaidRewards(int stepIndex) const { return _payout.GetPaid(stepIndex); }
    void PresentEventRewards();
    virtual std::vector<EventRewardParameter> GetRewardsForPresentation();
    void QueueRewardPopup();     // again, while another event's waits
    bool IsRewardWaiting() const // for its dialog's turn
    {
        return _currentState == EventState::AcceptingRewards && _presentation.IsWaiting();
    }
    virtual void ForgetPresentation(); // the menu was left while it showed
    virtual void OnDoneWithRewardDialog(EventRewardPresentationType presentationType,
                                        const std::vector<EventRewardParameter>& rewards,
                                        EventRewardDialogDoneStatus doneStatus);
    virtual void AcceptEventRewards();

    // Purchases. Some are agreed to only after the run that they were made in, which has no more use for them.
    virtual bool TakesPurchase(const std::string& /*productID*/) const { return true; }
    virtual std::vector<EventRewardParameter> GetGoods(const std::string& productID) const; // for who buys it now
    // He gets what he has ordered, where that is known: the event may have changed since.
    void TakePurchase(const std::string& productID, const std::vector<EventRewardParameter>& ordered,
                      bool onValidDialogTargetScene);
    virtual void OnIAPSuccess(const std::string& productID, bool onValidDialogTargetScene);
    void OnIAPFailed();

    // End.
    void CompleteEvent();
    virtual void ExpireEvent();
    void UpdateExpiredEventIcons();
    void EndEvent();
    void ForceEndEvent();
    virtual void FinishEndingEvent();
    // Whatever takes an event from the player's sight: what he has earned in it is his.
    void PayWhatIsLeft();
    virtual void CleanEvent();

protected:
    EventState _currentState = EventState::Queued;
    bool _hasProgressToUpdate = false;
    Ref<BaseEventIcon> _icon;

    virtual void SetEventData(std::shared_ptr<const BaseEventDataScriptableObject> eventData) = 0;
    virtual void CreateOrganizerInternal() = 0;
    virtual void ReloadSaveDataInternal(const std::string& dataKey, const std::string& jsonData);
    bool IsCopyOfPresentRun() const { return _isCopyOfPresentRun; }
    EventRuns Runs() const { return {BaseEventInstance(), BaseEventData(), GetSecondDataKey()}; }
    virtual void SetUpStatePrerequisites() {}
    virtual void SetUpStateDependencies() {}
    virtual void UpdateQueuedEvent() {}
    virtual void CheckIdleRewardsGiven() {}
    virtual void GiveRewardsForStepIdle(const EventRewardParameter& rewardParameter, const std::string& analyticsSource,
                                        const std::string& analyticsSubsource);
    void GiveRewardsForStep(int stepIndex, const std::string& productID, const std::string& sourceOverride,
                            const std::string& subsourceOverride);
    virtual void GiveAllRewards() { GiveRewards(false); }
    void SavePaidRewards();
    // Shows what was paid, as RewardPresentationType says, and calls AcceptEventRewards in the end.
    virtual void PresentEventRewardsInternal(const std::vector<EventRewardParameter>& rewardsToGive);
    // False when it can't be shown.
    virtual bool CreateEventRewardDialog(const std::vector<EventRewardParameter>& rewardsToGive);
    bool CreateChestEventRewardDialog(const std::vector<EventRewardParameter>& rewardsToGive);
    bool CreateInteractableEventRewardDialog(const std::vector<EventRewardParameter>& rewardsToGive);
    // For the reward dialogs; it calls OnDoneWithRewardDialog.
    std::function<void(EventRewardPresentationType, const std::vector<EventRewardParameter>&,
                       EventRewardDialogDoneStatus)>
    TellWhenDone();
    virtual void CompleteEventInternal() { DestroyEventIcon(); }

private:
    bool _dialogIsOpen = false;
    bool _isCopyOfPresentRun = true; // what the server sent last
    StepPayout _payout;
    RewardPresentation _presentation;

    void SetStartingState();
    void Start(bool showsDialog);
    bool CreateRewardDialog(EventRewardPresentationType type, const std::vector<EventRewardParameter>& rewards);
    void EndPresentation();
};
NAMES(BaseEventOrganizer::EventState, Pending, Queued, Starting, Running, ShowingPopupDialog, UpdatingIcons,
      ExpiringIcons, PresentingRewards, AcceptingRewards, DoneUpdating, RunningPostUpdateTask, Expired, WaitingToEnd,
      Ended, SetToComplete, Completed, Inactive, Dormant)

// Holds the data and the run of one kind.
template <class EventData, class Event, class Base = BaseEventOrganizer>
class EventOrganizerOf : public Base
{
public:
    const EventData& BaseEventData() const override { return *_eventData; }
    std::shared_ptr<const BaseEventDataScriptableObject> GetEventData() const override { return _eventData; }
    Event& BaseEventInstance() const override { return *_eventInstance; }

protected:
    std::shared_ptr<const EventData> _eventData;
    std::unique_ptr<Event> _eventInstance;

    void SetEventData(std::shared_ptr<const BaseEventDataScriptableObject> eventData) override
    {
        _eventData = std::dynamic_pointer_cast<const EventData>(eventData);
    }
    void CreateOrganizerInternal() override
    {
        _eventInstance = std::make_unique<Event>();
        _eventInstance->Load(*_eventData);
    }
};
}
