#pragma once

#include "game/events/BaseEventDataScriptableObject.h"

namespace Common
{
enum class LeaderboardEventType
{
    NONE,
    LEVEL,     // players who are far race among themselves
    WIN_STREAK // each won level adds the levels won in a row
};
NAMES(LeaderboardEventType, NONE, LEVEL, WIN_STREAK)

// An event that is a race from the start.
class LeaderboardEventDataScriptableObject : public BaseEventDataScriptableObject
{
public:
    std::string LeaderboardModeEventId() const override { return _leaderboardModeEventId; }
    LeaderboardEventType ModeType() const { return _modeType; }
    EventRewardPresentationType RewardPresentationType() const override { return _rewardPresentationType; }

    ItemView<const BaseEventStepData> BaseEventSteps() const override { return {}; }
    std::string GetEventDataTypeFromChild() const override { return "LeaderboardEventDataScriptableObject"; }
    std::string GetFault() const override; // it needs no steps
    std::string ValidateChildItems() const override { return ""; }
    bool RemoteConfigIsValid(EventRules& rules) const override;

private:
    std::string _leaderboardModeEventId;
    LeaderboardEventType _modeType = LeaderboardEventType::NONE;
    EventRewardPresentationType _rewardPresentationType = EventRewardPresentationType::NONE;

    FIELDS_OF(BaseEventDataScriptableObject, _leaderboardModeEventId, _modeType, _rewardPresentationType)
};
}
