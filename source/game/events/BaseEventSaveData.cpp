/*
 * Reads a run's stored texts as dates and places the clock against them; a run is on from its
 * start up to, but not including, its end.
 */
#include "BaseEventSaveData.h"

#include "EventDates.h"

namespace Common
{
void BaseEventSaveData::CreateSaveData(const std::string& startTime, const std::string& endTime, int numSteps)
{
    StartTimeUTC = startTime;
    EndTimeUTC = endTime;
    CreateSaveDataInternal(numSteps);
}

std::optional<std::string> BaseEventSaveData::TryFixEventDateTimes(const std::string& dateTimeToCheck,
                                                                   const std::string& defaultStringFromSO)
{
    if (EventDates::FromStored(dateTimeToCheck))
        return std::nullopt;
    return defaultStringFromSO;
}

DateTime BaseEventSaveData::GetStartTime() const
{
    // value() throws when the text is no date, so it has to be put right before the run is asked
    // for its times.
    return EventDates::FromStored(StartTimeUTC).value();
}

DateTime BaseEventSaveData::GetEndTime() const
{
    return EventDates::FromStored(EndTimeUTC).value();
}

bool BaseEventSaveData::IsOn() const
{
    return GetStartTime() <= EventDates::Now() && !IsOver();
}

bool BaseEventSaveData::IsOver() const
{
    return EventDates::Now() >= GetEndTime();
}
}
