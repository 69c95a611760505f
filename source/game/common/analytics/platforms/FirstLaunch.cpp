#include "FirstLaunch.h"

#include "engine/core/DateTime.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"

bool Common::FirstLaunch::WasWithinADay()
{
    const std::optional<DateTime> launch = DateTime::FromText(Preferences::GetText("FIRST_LAUNCH_DATE"));
    return launch && (Clock::GetUtcNow() - *launch).TotalHours() < 24;
}
