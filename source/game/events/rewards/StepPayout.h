#pragma once

#include "engine/world/Task.h"
#include "game/common/rewards/EventRewardParameter.h"

#include <map>
#include <optional>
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
    // What the next purchase brings, for the studio may have changed its steps since it was ordered. Without goods it isn't
    // known, and the steps bring their own.
    void SetOrdered(const std::vector<EventRewardParameter>& goods);
    void Pay(int stepIndex, const BaseEventDataScriptableObject& eventData, BaseEventSaveData& progress,
             const Origin& origin);

    std::vector<EventRewardParameter> GetPaid(int stepIndex) const; // none if it was paid elsewhere
    // All that was paid since the last call.
    std::vector<EventRewardParameter> TakeRewards() { return std::exchange(_rewardsToPresent, {}); }
    void Forget() { _rewardsToPresent.clear(); }

private:
    std::vector<EventRewardParameter> _rewardsToPresent;
    std::optional<std::vector<EventRewardParameter>> _ordered;
    std::map<int, std::vector<EventRewardParameter>> _paid; // by the step
};
}
