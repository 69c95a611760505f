/*
 * Looks up the picture entry for what an organizer collects. The result is null without an
 * EventManager, a dictionary or a collected goal, so callers must test it.
 */
#include "GoalIcons.h"

#include "EventGoalIconDictionaryScriptableObject.h"

#include "game/events/BaseEventOrganizer.h"
#include "game/events/manager/EventManager.h"

namespace Common
{
const EventGoalIconParameter* FindGoalIcon(const BaseEventOrganizer& organizer)
{
    const auto* icons = EventManager::Instance ? EventManager::Instance->GoalIconDictionary() : nullptr;
    const std::optional<EventGoalSubTypePair> goal = organizer.GetCollectedGoal();
    return icons && goal ? icons->GetGoalIconParameter(goal->EventGoal, goal->SubType) : nullptr;
}
}
