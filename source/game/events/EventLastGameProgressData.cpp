/*
 * Answers questions about what the last level collected for one goal, all through a linear search
 * by goal type and subtype, with neutral values where no entry matches.
 */
#include "EventLastGameProgressData.h"

#include "EventDates.h"

#include <algorithm>

namespace Common
{
const EventLastGameStatData* EventLastGameProgressData::Find(const std::string& goalType,
                                                             const std::string& goalSubtype) const
{
    // The projection compares each entry's EventGoalPair with the wanted pair, so type and subtype
    // must both be equal. The pointer returned leads into LastGameProgress and is good only until
    // that vector changes.
    const auto found =
        std::ranges::find(LastGameProgress, EventGoalSubTypePair{goalType, goalSubtype}, &EventLastGameStatData::EventGoalPair);
    return found == LastGameProgress.end() ? nullptr : &*found;
}

int EventLastGameProgressData::GetProgressForGoalType(const std::string& goalType, const std::string& goalSubtype) const
{
    const EventLastGameStatData* entry = Find(goalType, goalSubtype);
    return entry ? entry->GoalProgress : 0;
}

int EventLastGameProgressData::GetLastGameGoalCount(const std::string& goalType, const std::string& goalSubtype) const
{
    const EventLastGameStatData* entry = Find(goalType, goalSubtype);
    return entry ? entry->LastGameGoalCount : 0;
}

std::string EventLastGameProgressData::GetBaseModifierKeyString(const std::string& goalType,
                                                                const std::string& goalSubtype) const
{
    const EventLastGameStatData* entry = Find(goalType, goalSubtype);
    return entry ? entry->BaseModifierKeyString : "";
}

bool EventLastGameProgressData::GetIs2XMultiplierActive(const std::string& goalType,
                                                        const std::string& goalSubtype) const
{
    const EventLastGameStatData* entry = Find(goalType, goalSubtype);
    return entry && entry->Is2XMultiplierActive;
}

void EventLastGameProgressData::SetProgressForGoalType(const std::string& goalType, const std::string& goalSubtype,
                                                       int newProgress)
{
    // Writes to each matching entry, not just the first one that Find would return, and adds none:
    // setting 5 for a goal without an entry changes nothing, and GetProgressForGoalType still
    // gives 0.
    for (EventLastGameStatData& entry : LastGameProgress)
        if (entry.EventGoalPair == EventGoalSubTypePair{goalType, goalSubtype})
            entry.GoalProgress = newProgress;
}

DateTime EventLastGameProgressData::GetLevelStartTimeFormatted() const
{
    // A stored text that yields no date becomes a default DateTime instead of an error.
    return EventDates::FromStored(LevelStartTimeUTC).value_or(DateTime{});
}
}
