/*
 * Finds how an event's goal looks, and names it for one or for several.
 */
#include "EventGoalIconDictionaryScriptableObject.h"

#include "engine/interface/Texts.h"

namespace Common
{
std::string EventGoalIconParameter::GetGoalName(int count) const
{
    // For the name Rocket, a count of 1 asks for RocketOne, while 0 and 2 ask for Rocket.
    return Texts::Get("event_goals", GoalName + (count == 1 ? "One" : ""));
}

const EventGoalIconParameter*
EventGoalIconDictionaryScriptableObject::GetGoalIconParameter(const std::string& goalType,
                                                              const std::string& subType) const
{
    const EventGoalIconParameter* similar = nullptr;
    for (const EventGoalIconParameter& entry : _goalIconDictionary)
    {
        if (entry.GoalType != goalType)
            continue;
        if (entry.SubGoalType == subType)
            return &entry;
        // Only the first loose match is kept, and the search goes on, as an exact one may follow.
        if (!similar && (subType.empty() || entry.SubGoalType.empty()))
            similar = &entry;
    }
    return similar;
}
}
