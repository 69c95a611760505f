#pragma once

#include "game/events/BaseEventDataScriptableObject.h"
#include "game/events/manager/EventLastGameProgressData.h"

namespace Common
{
class CollectionEventStepData : public BaseEventStepData
{
public:
    int StepGoal() const { return _stepGoal; }
    bool IsFreeReward() const override { return true; }

private:
    int _stepGoal = 0; // what fills this step alone

    FIELDS_OF(BaseEventStepData, _stepGoal)
};

// An event for which the player collects something in levels.
class CollectionEventDataScriptableObject : public BaseEventDataScriptableObject
{
public:
    EventRewardPresentationType RewardPresentationType() const override { return _rewardPresentationType; }
    bool AutomaticallyGiveRewards() const { return _automaticallyGiveRewards; }
    bool RepeatOpensDialogAutomaticallyAtStart() const { return _repeatOpensDialogAutomaticallyAtStart; }
    bool UseGlobalEventMultipliers() const { return _useGlobalEventMultipliers; }
    EventGameModeTypes GameMode() const { return _gameMode; }
    const std::string& EventGoal() const { return _eventGoal; }
    const std::string& EventSubType() const { return _eventSubType; }
    const std::vector<EventRewardBaseModifierEntry>& BaseRewardModifiers() const
    {
        return _eventRewardBaseModifierEntries;
    }
    int FlyingItemActiveLimit() const { return std::max(_flyingItemActiveLimit, 1); }
    const std::string& LeaderboardModeEventId() const { return _leaderboardModeEventId; }
    const std::vector<CollectionEventStepData>& CollectionEventSteps() const { return _eventSteps; }

    ItemView<const BaseEventStepData> BaseEventSteps() const override
    {
        return ItemView<const BaseEventStepData>(_eventSteps);
    }
    std::string GetEventDataTypeFromChild() const override { return "CollectionEventDataScriptableObject"; }
    std::string GetFault() const override;
    std::string ValidateChildItems() const override;

private:
    EventRewardPresentationType _rewardPresentationType = EventRewardPresentationType::DIALOG_AUTO;
    bool _automaticallyGiveRewards = true;
    bool _repeatOpensDialogAutomaticallyAtStart = false;
    bool _useGlobalEventMultipliers = true;
    EventGameModeTypes _gameMode = EventGameModeTypes::Match3;
    std::string _eventGoal;
    std::string _eventSubType;
    std::vector<EventRewardBaseModifierEntry> _eventRewardBaseModifierEntries =
        EventRewardBaseModifierEntry::GetUsual();
    int _flyingItemActiveLimit = 6; // on their way to the icon at once
    std::string _leaderboardModeEventId;
    std::vector<CollectionEventStepData> _eventSteps;

    FIELDS_OF(BaseEventDataScriptableObject, _rewardPresentationType, _automaticallyGiveRewards,
              _repeatOpensDialogAutomaticallyAtStart, _useGlobalEventMultipliers, _gameMode, _eventGoal, _eventSubType,
              _eventRewardBaseModifierEntries, _flyingItemActiveLimit, _leaderboardModeEventId, _eventSteps)
};
}
