#pragma once

#include "game/events/BaseEventDataScriptableObject.h"
#include "game/events/manager/EventLastGameProgressData.h"

namespace Common
{
// A step that is filled by what the player collects.
class CollectionEventStepData : public BaseEventStepData
{
public:
    int StepGoal() const override { return _stepGoal; }
    bool IsFreeReward() const override { return true; }

private:
    int _stepGoal = 0;

    FIELDS_OF(BaseEventStepData, _stepGoal)
};

// What an event is for which the player collects something: what it is, where, and how much of it counts.
class EventDataWithGoal : public BaseEventDataScriptableObject
{
public:
    virtual std::string EventGoal() const = 0;
    const std::string& EventSubType() const { return _eventSubType; }
    EventGameModeTypes GameMode() const { return _gameMode; }
    bool UseGlobalEventMultipliers() const { return _useGlobalEventMultipliers; }
    const std::vector<EventRewardBaseModifierEntry>& BaseRewardModifiers() const
    {
        return _eventRewardBaseModifierEntries;
    }
    int FlyingItemActiveLimit() const { return std::max(_flyingItemActiveLimit, 1); }
    EventRewardPresentationType RewardPresentationType() const override { return _rewardPresentationType; }

    // What a level brings.
    EventGoalSubTypePair GetCollectedGoal() const { return {EventGoal(), _eventSubType}; }
    bool CountsLevelsOf(const std::string& gameMode) const { return NameOf(_gameMode) == gameMode; }
    int GetMultiplier(const EventLastGameProgressData& level) const; // 2 while events count double
    int GetPoints(const EventLastGameProgressData& level) const;

    std::string GetFault() const override;
    bool RemoteConfigIsValid(EventRules& rules) const override;

protected:
    EventRewardPresentationType _rewardPresentationType = EventRewardPresentationType::DIALOG_AUTO;
    bool _useGlobalEventMultipliers = true;
    EventGameModeTypes _gameMode = EventGameModeTypes::Meta; // which counts the levels of every mode
    std::string _eventSubType;
    std::vector<EventRewardBaseModifierEntry> _eventRewardBaseModifierEntries =
        EventRewardBaseModifierEntry::GetUsual();
    int _flyingItemActiveLimit = 6; // on their way to the icon at once

    FIELDS_OF(BaseEventDataScriptableObject, _rewardPresentationType, _useGlobalEventMultipliers, _gameMode,
              _eventSubType, _eventRewardBaseModifierEntries, _flyingItemActiveLimit)
};
}
