#pragma once

#include "engine/world/Clock.h"

namespace Common
{
// A finger that still taps at what was there before means nothing by it. For buttons that cost something.
class HastyTap
{
public:
    void BeginAnew() { _changedAt = Clock::GetRealTime(); } // something else is on the screen now
    bool IsHasty() const { return Clock::GetRealTime() - _changedAt < SecondsToSee; }

private:
    static constexpr double SecondsToSee = 0.3;
    double _changedAt = -SecondsToSee;
};
}
