#pragma once

#include "EventNames.h"

#include "engine/drawing/Picture.h"
#include "engine/interface/TextName.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

namespace Common
{
// How the goal of an event looks and is called.
struct EventGoalIconParameter
{
    EventGoalName GoalType;
    std::string SubGoalType; // of DefaultEventGoalSubTypes; "" fits all
    Asset<Picture> GoalIcon;
    TextName<"event_goals"> GoalName;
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
