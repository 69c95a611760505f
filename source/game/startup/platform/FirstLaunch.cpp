/*
 * Compares the stored first launch with the present UTC time, after PastMoment::PutRight has had
 * its chance to change it; 23 hours give true, 24 give false.
 */
#include "FirstLaunch.h"

#include "engine/core/DateTime.h"
#include "engine/device/Preferences.h"
#include "engine/world/Clock.h"
#include "game/common/time/PastMoment.h"

bool Common::FirstLaunch::WasWithinADay()
{
    std::optional<DateTime> launch = DateTime::FromText(Preferences::GetText("FIRST_LAUNCH_DATE"));
    const DateTime now = Clock::GetUtcNow();
    if (launch && PastMoment::PutRight(*launch, now))
        Preferences::SetText("FIRST_LAUNCH_DATE", launch->ToText());
    return launch && (now - *launch).TotalHours() < 24;
}
