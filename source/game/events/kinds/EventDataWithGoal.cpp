/*
 * Works out what a level is worth to an event, by its goal, modifiers and multipliers, and finds
 * goals that can't be used.
 */
#include "EventDataWithGoal.h"

#include "game/events/EventRules.h"

#include <cstdint>
#include <limits>

namespace Common
{
int EventDataWithGoal::GetMultiplier(const EventLastGameProgressData& level) const
{
    return level.GetMultiplier(GetCollectedGoal(), _useGlobalEventMultipliers);
}

int EventDataWithGoal::GetPoints(const EventLastGameProgressData& level) const
{
    return level.GetPoints(GetCollectedGoal(), _eventRewardBaseModifierEntries, _useGlobalEventMultipliers);
}

std::string EventDataWithGoal::GetFault() const
{
    // Summed in 64 bits, because two goals of 2,000,000,000 would already overflow an int.
    std::int64_t total = 0;
    for (const BaseEventStepData& step : BaseEventSteps())
    {
        // A step with a goal of 0 would count as full before anything is collected.
        if (step.StepGoal() <= 0)
            return "it has a step without a goal";
        total += step.StepGoal();
    }
    // Progress over several steps is added up as an int, so the whole ladder has to fit into one.
    return total > std::numeric_limits<int>::max() ? "its goals are out of reach"
                                                   : BaseEventDataScriptableObject::GetFault();
}

bool EventDataWithGoal::RemoteConfigIsValid(EventRules& rules) const
{
    rules.NeedGoal("/_eventGoal", GetCollectedGoal());
    return BaseEventDataScriptableObject::RemoteConfigIsValid(rules);
}
}
