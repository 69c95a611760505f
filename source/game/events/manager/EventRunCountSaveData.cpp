/*
 * Counts the runs of each event in a list that is stored on the device as one JSON text. Lookups
 * go through GetRunCountIndex, and AddRun stores the list at once.
 */
#include "EventRunCountSaveData.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"

#include <algorithm>

namespace Common
{
void EventRunCountSaveData::LoadSaveData()
{
    EventRunCounts.clear();
    Json::Read(Preferences::GetText(EVENT_RUN_COUNTS), *this);
}

int EventRunCountSaveData::GetRunCountIndex(const std::string& eventID) const
{
    const auto found = std::ranges::find(EventRunCounts, eventID, &EventRunCountStepSaveData::EventID);
    return found == EventRunCounts.end() ? -1 : static_cast<int>(found - EventRunCounts.begin());
}

int EventRunCountSaveData::GetRunCount(const std::string& eventID) const
{
    const int index = GetRunCountIndex(eventID);
    return index < 0 ? 0 : EventRunCounts[static_cast<std::size_t>(index)].RunCount;
}

void EventRunCountSaveData::AddRun(const std::string& eventID)
{
    // A first run gets an entry with 0, which is then raised to 1. Without it the index below
    // would be -1.
    if (GetRunCountIndex(eventID) < 0)
        EventRunCounts.push_back({eventID, 0});
    ++EventRunCounts[static_cast<std::size_t>(GetRunCountIndex(eventID))].RunCount;
    Store();
}

void EventRunCountSaveData::Store() const
{
    Preferences::SetText(EVENT_RUN_COUNTS, Json::Write(*this));
}

void EventRunCountSaveData::DeleteData()
{
    // Counts already in memory remain, and the next Store would write them back.
    Preferences::Delete(EVENT_RUN_COUNTS);
}
}
