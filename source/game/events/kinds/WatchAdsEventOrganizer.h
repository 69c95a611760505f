#pragma once

#include "CollectionEventDataScriptableObject.h"
#include "EventWithLadder.h"

#include "game/events/BaseEventOrganizer.h"

namespace Common
{
// An event that is filled by watching adverts.
class WatchAdsEventDataScriptableObject : public BaseEventDataScriptableObject
{
public:
    EventRewardPresentationType RewardPresentationType() const override { return _rewardPresentationType; }
    bool RepeatOpensDialogAutomaticallyAtStart() const { return _repeatOpensDialogAutomaticallyAtStart; }
    std::string EventGoal() const { return std::string(NameOf(_eventGoal)); }
    const std::string& EventSubType() const { return _eventSubType; }
    int FlyingItemActiveLimit() const { return std::max(_flyingItemActiveLimit, 1); }
    TimeSpan GetAdWatchCooldownFormatted() const; // between two adverts
    const std::vector<CollectionEventStepData>& CollectionEventSteps() const { return _eventSteps; }

    ItemView<const BaseEventStepData> BaseEventSteps() const override
    {
        return ItemView<const BaseEventStepData>(_eventSteps);
    }
    std::string GetEventDataTypeFromChild() const override { return "WatchAdsEventDataScriptableObject"; }
    std::string GetFault() const override;
    std::string ValidateChildItems() const override;

private:
    EventRewardPresentationType _rewardPresentationType = EventRewardPresentationType::DIALOG_INTERACTIVE;
    bool _repeatOpensDialogAutomaticallyAtStart = false;
    bool _useGlobalEventMultipliers = true;
    EventGameModeTypes _gameMode = EventGameModeTypes::Meta;
    DefaultEventGoalTypes _eventGoal = DefaultEventGoalTypes::WatchAds;
    std::string _eventSubType;
    std::vector<EventRewardBaseModifierEntry> _eventRewardBaseModifierEntries;
    int _flyingItemActiveLimit = 1;
    std::string _adWatchCooldown = "0.00:15:00";
    std::vector<CollectionEventStepData> _eventSteps;
    std::string _lastAdWatchCooldown = "0.00:15:00";

    FIELDS_OF(BaseEventDataScriptableObject, _rewardPresentationType, _repeatOpensDialogAutomaticallyAtStart,
              _useGlobalEventMultipliers, _gameMode, _eventGoal, _eventSubType, _eventRewardBaseModifierEntries,
              _flyingItemActiveLimit, _adWatchCooldown, _eventSteps, _lastAdWatchCooldown)
};

class WatchAdsEventSaveData : public BaseEventSaveData
{
public:
    std::vector<CollectionEventStepSaveData> EventGoalProgress;
    int PreviousMeterProgress = 0; // what the event's dialog last showed
    std::string AdCooldownEndTimeUTC = "0001-01-01 00:00:00Z";
    FIELDS_OF(BaseEventSaveData, EventGoalProgress, PreviousMeterProgress, AdCooldownEndTimeUTC)

    ItemView<BaseEventStepSaveData> BaseEventGoalProgress() override
    {
        return ItemView<BaseEventStepSaveData>(EventGoalProgress);
    }
    void CreateSaveDataInternal(int numSteps) override { EventGoalProgress.resize(static_cast<std::size_t>(numSteps)); }

    void SetAdCooldownEndTime(TimeSpan fromNow);
    DateTime GetAdCooldownEndTime() const; // none yet: the first of all dates
};

class WatchAdsEvent : public EventWithLadder<WatchAdsEventSaveData, WatchAdsEventDataScriptableObject>
{
public:
    WatchAdsEventSaveData& TypedEventProgress() { return _eventProgress; }

    bool AutomaticallyGiveRewards() const override { return false; }
    bool FinishesEndingAutomatically() const override { return true; }
};

class WatchAdsEventOrganizer : public EventOrganizerOf<WatchAdsEventDataScriptableObject, WatchAdsEvent>
{
public:
    bool CeaseIconCollecting = false; // the icon has nothing left to collect

    const WatchAdsEventDataScriptableObject& WatchAdsEventData() const { return *_eventData; }
    WatchAdsEvent& WatchAdsEventInstance() const { return *_eventInstance; }

    void CollectRewards(); // of the steps that are full

    bool OpensDialogAutomaticallyAtStart() const override;
    bool ShouldShowStartingDialog() const override;
    bool IsStepCompleted(int stepIndex) const override;
    bool IsOrganizerValid() const override { return IsRunning() || IsExpired(); }
    void PopulateEvent() override;
    bool UpdateEventProgress_Automatic(EventLastGameProgressData*) override { return false; }
    bool UpdateEventProgress_Manual() override; // an advert was watched
};
}
