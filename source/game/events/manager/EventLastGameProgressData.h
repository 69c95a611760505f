#pragma once

#include "engine/core/DateTime.h"
#include "game/events/EventGoals.h"

#include <vector>

namespace Common
{
// How much a collected item counts, by how hard the level was.
struct EventRewardBaseModifierEntry
{
    std::string ModifierKey; // in capitals or not
    int ModifierValue = 1;
    FIELDS(ModifierKey, ModifierValue)

    static std::vector<EventRewardBaseModifierEntry> GetUsual()
    {
        return {{"NONE", 1}, {"EASY", 1}, {"MEDIUM", 2}, {"DIFFICULT", 3}, {"BONUS", 1}};
    }
};

// How much of one goal the last level collected.
struct EventLastGameStatData
{
    EventGoalSubTypePair EventGoalPair;
    int GoalProgress = 0; // while an event takes it in: what is left
    int LastGameGoalCount = 0;
    std::string BaseModifierKeyString; // how hard the level was
    bool Is2XMultiplierActive = false;
    FIELDS(EventGoalPair, GoalProgress, LastGameGoalCount, BaseModifierKeyString, Is2XMultiplierActive)
};

// What a won level carries to the main menu for the events there.
struct EventLastGameProgressData
{
    std::string LevelStartTimeUTC;
    std::vector<EventLastGameStatData> LastGameProgress;
    FIELDS(LevelStartTimeUTC, LastGameProgress)

    // Of the first entry for that goal; 0, "" and false without one.
    int GetProgressForGoalType(const std::string& goalType, const std::string& goalSubtype) const;
    int GetLastGameGoalCount(const std::string& goalType, const std::string& goalSubtype) const;
    std::string GetBaseModifierKeyString(const std::string& goalType, const std::string& goalSubtype) const;
    bool GetIs2XMultiplierActive(const std::string& goalType, const std::string& goalSubtype) const;
    int GetMultiplier(const EventGoalSubTypePair& goal, bool canBeDoubled) const; // 2 while events count double
    // What an event makes of it.
    int GetPoints(const EventGoalSubTypePair& goal, const std::vector<EventRewardBaseModifierEntry>& modifiers,
                  bool canBeDoubled) const;
    void SetProgressForGoalType(const std::string& goalType, const std::string& goalSubtype, int newProgress);

    EventLastGameProgressData DeepCopy() const { return *this; }
    DateTime GetLevelStartTimeFormatted() const;

private:
    const EventLastGameStatData* Find(const std::string& goalType, const std::string& goalSubtype) const;
};
}
