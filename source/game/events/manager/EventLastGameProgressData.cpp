/*
 * Looks up what a level collected for a goal and turns it into event points. The getters go
 * through Find and so read the first matching entry, while SetProgressForGoalType writes to each
 * match. Without a match they answer with neutral values, so callers needn't check first.
 */
#include "EventLastGameProgressData.h"

#include "game/common/utilities/Utilities.h"
#include "game/events/EventDates.h"

#include <algorithm>
#include <cstdint>
#include <limits>

namespace Common
{
// The pointer leads into LastGameProgress and holds only until that vector changes.
const EventLastGameStatData* EventLastGameProgressData::Find(const std::string& goalType,
                                                             const std::string& goalSubtype) const
{
    const auto found = std::ranges::find(LastGameProgress, EventGoalSubTypePair{goalType, goalSubtype},
                                         &EventLastGameStatData::EventGoalPair);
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

// Doubles only if the caller allows it and the entry was saved with the doubling on; a goal
// without an entry gives 1.
int EventLastGameProgressData::GetMultiplier(const EventGoalSubTypePair& goal, bool canBeDoubled) const
{
    return canBeDoubled && GetIs2XMultiplierActive(goal.EventGoal, goal.SubType) ? 2 : 1;
}

// Count times difficulty times doubling. With the usual modifiers, 7 items from a "Medium" level
// give 7 * 2 = 14 points, and 28 when doubled.
int EventLastGameProgressData::GetPoints(const EventGoalSubTypePair& goal,
                                         const std::vector<EventRewardBaseModifierEntry>& modifiers,
                                         bool canBeDoubled) const
{
    const EventLastGameStatData* entry = Find(goal.EventGoal, goal.SubType);
    if (!entry || entry->LastGameGoalCount <= 0)
        return 0;
    const std::string difficulty = Utilities::ToLower(entry->BaseModifierKeyString);
    const auto modifier = std::ranges::find_if(modifiers, [&](const EventRewardBaseModifierEntry& one)
                                               { return Utilities::ToLower(one.ModifierKey) == difficulty; });
    // In 64 bits, so that the products don't overflow an int: 2,000,000,000 items at 3 points make
    // 6,000,000,000, which the clamp below brings down to 2,147,483,647. A negative product
    // becomes 0.
    std::int64_t points = entry->LastGameGoalCount;
    // A level with no difficulty, or one that the modifiers don't list, counts each item once.
    if (!difficulty.empty() && modifier != modifiers.end())
        points *= modifier->ModifierValue;
    points *= GetMultiplier(goal, canBeDoubled);
    return static_cast<int>(std::clamp<std::int64_t>(points, 0, std::numeric_limits<int>::max()));
}

// Adds no entry: for a goal that isn't there the call has no effect.
void EventLastGameProgressData::SetProgressForGoalType(const std::string& goalType, const std::string& goalSubtype,
                                                       int newProgress)
{
    for (EventLastGameStatData& entry : LastGameProgress)
        if (entry.EventGoalPair == EventGoalSubTypePair{goalType, goalSubtype})
            entry.GoalProgress = newProgress;
}

// A time that can't be read becomes the default DateTime, so callers can compare it without a
// check.
DateTime EventLastGameProgressData::GetLevelStartTimeFormatted() const
{
    return EventDates::FromStored(LevelStartTimeUTC).value_or(DateTime{});
}
}
