/*
 * Holds frames back to real time while a Pace exists, measuring from the end of the last Keep,
 * which is noted even when none does.
 */
#include "Pace.h"

#include <chrono>
#include <thread>

namespace
{
using RealClock = std::chrono::steady_clock;

int count = 0;
RealClock::time_point lastFrame;
}

Pace::Pace()
{
    ++count;
}

Pace::~Pace()
{
    --count;
}

bool Pace::IsKept()
{
    return count > 0;
}

void Pace::Keep(double seconds)
{
    if (IsKept())
        std::this_thread::sleep_until(lastFrame + std::chrono::duration<double>(seconds));
    lastFrame = RealClock::now();
}
