#pragma once

#include "engine/world/Task.h"
#include "game/common/rewards/EventRewardParameter.h"

#include <string>
#include <utility>
#include <vector>

namespace Common
{
class BaseEventDataScriptableObject;
class BaseEventSaveData;

// Pays what the steps of an event bring, each once, and remembers it until the player has seen it.
class StepPayout
{
public:
    // What the reports name for it.
    struct Origin
    {
        std::string ProductID; // the bought one
        std::string Source;    // "" for the usual
        std::string Subsource;
    };
    void Pay(int stepIndex, const BaseEventDataScriptableObject& eventData, BaseEventSaveData& progress,
             const Origin& origin);

    // All that was paid since the last call.
    std::vector<EventRewardParameter> TakeRewards() { return std::exchange(_rewardsToPresent, {}); }
    void Forget() { _rewardsToPresent.clear(); }

private:
    std::vector<EventRewardParameter> _rewardsToPresent;
};
}
