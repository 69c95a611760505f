/*
 * Looks up the icon of the goal that an organizer collects for, and gives null when the manager,
 * its dictionary or the goal is absent.
 */
#include "GoalIcons.h"

#include "BaseEventOrganizer.h"
#include "EventGoalIconDictionaryScriptableObject.h"
#include "EventManager.h"

namespace Common
{
const EventGoalIconParameter* FindGoalIcon(const BaseEventOrganizer& organizer)
{
    const auto* icons = EventManager::Instance ? EventManager::Instance->GoalIconDictionary() : nullptr;
    const std::optional<EventGoalSubTypePair> goal = organizer.GetCollectedGoal();
    return icons && goal ? icons->GetGoalIconParameter(goal->EventGoal, goal->SubType) : nullptr;
}
}
