#pragma once

#include "engine/drawing/Picture.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"
#include "game/events/EventGoals.h"

namespace Common
{
// How the goal of an event looks and is called.
struct EventGoalIconParameter
{
    std::string GoalType;    // of DefaultEventGoalTypes or Match3EventGoalTypes
    std::string SubGoalType; // of DefaultEventGoalSubTypes; "" fits all
    Asset<Picture> GoalIcon;
    std::string GoalName; // in the texts "event_goals"
    FIELDS(GoalType, SubGoalType, GoalIcon, GoalName)

    std::string GetGoalName(int count) const; // one rocket, two rockets
};

class EventGoalIconDictionaryScriptableObject
{
public:
    // The first entry that fits, or none; an empty sub-type fits all.
    const EventGoalIconParameter* GetGoalIconParameter(const std::string& goalType, const std::string& subType) const;

private:
    std::vector<EventGoalIconParameter> _goalIconDictionary;

    FIELDS(_goalIconDictionary)
};
}
SETTINGS_ASSET(Common::EventGoalIconDictionaryScriptableObject)
