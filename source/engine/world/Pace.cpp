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

void Pace::Keep(double seconds)
{
    if (count > 0)
        std::this_thread::sleep_until(lastFrame + std::chrono::duration<double>(seconds));
    lastFrame = RealClock::now();
}
