#pragma once

#include "EventGoals.h"

#include "engine/core/DateTime.h"

#include <vector>

namespace Common
{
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
    void SetProgressForGoalType(const std::string& goalType, const std::string& goalSubtype, int newProgress);

    EventLastGameProgressData DeepCopy() const { return *this; }
    DateTime GetLevelStartTimeFormatted() const;

private:
    const EventLastGameStatData* Find(const std::string& goalType, const std::string& goalSubtype) const;
};
}
