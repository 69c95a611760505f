/*
 * Registers two content checks for the pictures and names of event goals. One goes over the icon
 * dictionary and wants a text for each goal name; the other takes each event file and wants an
 * icon for the goal it collects.
 */
#include "EventGoalIconDictionaryScriptableObject.h"

#include "engine/interface/Texts.h"
#include "engine/testing/ContentCheck.h"
#include "game/events/EventKinds.h"
#include "game/events/kinds/EventDataWithGoal.h"

#include <fmt/format.h>

#include <filesystem>

namespace Common
{
namespace
{
void CheckNames(const EventGoalIconDictionaryScriptableObject& icons, const ContentCheck::Report& report)
{
    // The index goes into the reported path, so a bad fourth entry is found under
    // /_goalIconDictionary/3/GoalName.
    for (std::size_t index = 0; index < icons.GetAll().size(); ++index)
        if (const std::string one = icons.GetAll()[index].GoalName + "One"; !Texts::Has("event_goals", one))
            report(fmt::format("/_goalIconDictionary/{}/GoalName", index),
                   fmt::format("there is no text \"{}\" in the table \"event_goals\"", one));
}

// In the game, the usual picture of a goal stands in for one that is missing.
void NeedGoalIcon(const std::string& file, std::string_view, Json::Problems& problems)
{
    // The file name without its extension is what EventKinds loads; the cast gives null for events
    // without a goal, and these are passed over.
    const auto event =
        std::dynamic_pointer_cast<const EventDataWithGoal>(EventKinds::Load(std::filesystem::path(file).stem()));
    if (!event || !AssetSource<EventGoal>::Exists(event->EventGoal()))
        return;
    const auto [goal, subType] = event->GetCollectedGoal();
    const Asset<EventGoalIconDictionaryScriptableObject> icons("EventGoalIcons");
    const EventGoalIconParameter* icon = icons ? icons->GetGoalIconParameter(goal, subType) : nullptr;
    // The lookup can return an entry of another sub type, so a pointer alone is no proof of a
    // match.
    if (!icon || icon->SubGoalType != subType)
        problems.push_back(
            {1, fmt::format("EventGoalIcons has nothing for its goal \"{}\" of the type \"{}\"", goal, subType)});
}

AT_START(ContentCheck::AddRecord<EventGoalIconDictionaryScriptableObject>("settings/EventGoalIcons.json",
                                                                          &CheckNames) &&
         ContentCheck::Add("settings/events/*.json", &NeedGoalIcon));
}
}
