#pragma once

#include "engine/core/DateTime.h"

// Time as a clock on the player's wall shows it.
class LocalClock
{
public:
    static TimeSpan GetOffset(DateTime utc); // ahead of UTC
    static DateTime GetNow();                // by the device
};
