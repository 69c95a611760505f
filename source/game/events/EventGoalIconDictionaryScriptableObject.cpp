/*
 * Finds the icon and the name for an event's goal.
 */
#include "EventGoalIconDictionaryScriptableObject.h"

#include "engine/interface/Texts.h"

#include <algorithm>

namespace Common
{
std::string EventGoalIconParameter::GetGoalName(int count) const
{
    // Only exactly 1 takes the text with "One" at its end; 0 takes the plural.
    return Texts::Get("event_goals", GoalName + (count == 1 ? "One" : ""));
}

const EventGoalIconParameter*
EventGoalIconDictionaryScriptableObject::GetGoalIconParameter(const std::string& goalType,
                                                              const std::string& subType) const
{
    // Order matters: an entry without a sub-type hides more specific ones for the same goal behind
    // it.
    const auto found =
        std::ranges::find_if(_goalIconDictionary,
                             [&](const EventGoalIconParameter& entry)
                             {
                                 return entry.GoalType == goalType &&
                                        (subType.empty() || entry.SubGoalType.empty() || entry.SubGoalType == subType);
                             });
    return found == _goalIconDictionary.end() ? nullptr : &*found;
}
}
