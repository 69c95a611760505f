/*
 * Shifts UTC by the device's time zone. The offset is looked up for the given moment, so summer
 * time counts by that date.
 */
#include "LocalClock.h"

#include "engine/world/Clock.h"

#include <ctime>

TimeSpan LocalClock::GetOffset(DateTime utc)
{
    const auto seconds = static_cast<std::time_t>(utc.ToUnixSeconds());
    std::tm local{};
    localtime_r(&seconds, &local);
    return TimeSpan::FromSeconds(static_cast<double>(local.tm_gmtoff));
}

DateTime LocalClock::GetNow()
{
    const DateTime now = Clock::GetUtcNow();
    return now + GetOffset(now);
}
