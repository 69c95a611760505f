#pragma once

#include "engine/drawing/Picture.h"
#include "engine/interface/TextName.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"
#include "game/events/EventGoals.h"
#include "game/events/EventNames.h"

namespace Common
{
// How the goal of an event looks and is called.
struct EventGoalIconParameter
{
    EventGoalName GoalType;
    std::string SubGoalType; // of some events; "" fits all
    Asset<Picture> GoalIcon;
    TextName<"event_goals"> GoalName;
    FIELDS(GoalType, SubGoalType, GoalIcon, GoalName)

    std::string GetGoalName(int count) const; // one rocket, two rockets
};

class EventGoalIconDictionaryScriptableObject
{
public:
    // The entry of just this pair, or else the first that fits, or none; an empty sub-type fits all.
    const EventGoalIconParameter* GetGoalIconParameter(const std::string& goalType, const std::string& subType) const;

    const std::vector<EventGoalIconParameter>& GetAll() const { return _goalIconDictionary; }

private:
    std::vector<EventGoalIconParameter> _goalIconDictionary;

    FIELDS(_goalIconDictionary)
};
}
SETTINGS_ASSET(Common::EventGoalIconDictionaryScriptableObject)
