#pragma once

#include "CollectionEventDataScriptableObject.h"

#include "game/events/BaseEventOrganizer.h"

namespace Common
{
// Thanks for a friend who was told of the game: it pays a day after that.
class ReferAFriendScriptableObject : public BaseEventDataScriptableObject
{
public:
    ItemView<const BaseEventStepData> BaseEventSteps() const override
    {
        return ItemView<const BaseEventStepData>(_eventSteps);
    }
    std::string GetEventDataTypeFromChild() const override { return "ReferAFriendScriptableObject"; }
    std::string ValidateChildItems() const override { return BaseEventStepData::ValidateAll(BaseEventSteps()); }

private:
    EventRewardPresentationType _rewardPresentationType = EventRewardPresentationType::DIALOG_AUTO;
    bool _automaticallyGiveRewards = true;
    bool _repeatOpensDialogAutomaticallyAtStart = false;
    bool _useGlobalEventMultipliers = true;
    EventGameModeTypes _gameMode = EventGameModeTypes::Meta;
    std::string _eventGoal;
    std::string _eventSubType;
    int _flyingItemActiveLimit = 6;
    std::string _leaderboardModeEventId;
    std::vector<CollectionEventStepData> _eventSteps;

    FIELDS_OF(BaseEventDataScriptableObject, _rewardPresentationType, _automaticallyGiveRewards,
              _repeatOpensDialogAutomaticallyAtStart, _useGlobalEventMultipliers, _gameMode, _eventGoal, _eventSubType,
              _flyingItemActiveLimit, _leaderboardModeEventId, _eventSteps)
};

class ReferAFriendEventSaveData : public BaseEventSaveData
{
public:
    std::vector<BaseEventStepSaveData> EventGoalProgress;
    FIELDS_OF(BaseEventSaveData, EventGoalProgress)

    ItemView<BaseEventStepSaveData> BaseEventGoalProgress() override
    {
        return ItemView<BaseEventStepSaveData>(EventGoalProgress);
    }
    void CreateSaveDataInternal(int numSteps) override { EventGoalProgress.resize(static_cast<std::size_t>(numSteps)); }
};

class ReferAFriendEvent : public EventWithRecord<ReferAFriendEventSaveData>
{
public:
    bool AutomaticallyGiveRewards() const override { return true; }
    bool FinishesEndingAutomatically() const override { return true; }
};

class ReferAFriendEventOrganizer : public EventOrganizerOf<ReferAFriendScriptableObject, ReferAFriendEvent>
{
public:
    bool OpensDialogAutomaticallyAtStart() const override { return true; }
    bool ShouldShowStartingDialog() const override { return false; }
    bool IsStepCompleted(int stepIndex) const override; // all of them at once
    bool UpdateEventProgress_Automatic(EventLastGameProgressData*) override { return false; }
    bool UpdateEventProgress_Manual() override; // a friend was told

protected:
    void PresentEventRewardsInternal(const std::vector<EventRewardParameter>& rewardsToGive) override;
};
}
