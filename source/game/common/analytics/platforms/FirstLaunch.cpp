/*
 * Tells from a stored date whether the first launch was less than 24 hours ago.
 */
#include "FirstLaunch.h"

#include "engine/core/DateTime.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"

bool Common::FirstLaunch::WasWithinADay()
{
    const std::optional<DateTime> launch = DateTime::FromText(Preferences::GetText("FIRST_LAUNCH_DATE"));
    const DateTime now = Clock::GetUtcNow();
    if (launch && *launch > now) // the clock was ahead
        Preferences::SetText("FIRST_LAUNCH_DATE", now.ToText());
    // No date gives false, and exactly 24 hours is too late. `launch` keeps its old value after
    // the rewrite above: a negative span, so true.
    return launch && (now - *launch).TotalHours() < 24;
}
