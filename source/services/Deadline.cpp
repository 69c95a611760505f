/*
 * Sums up frame times, and a deadline is a point on that sum, so it only comes nearer while frames
 * run.
 */
#include "Deadline.h"

#include "engine/core/AtStart.h"
#include "engine/world/Clock.h"
#include "engine/world/Phases.h"

namespace
{
double awake = 0; // the length of all frames

AT_START(Phases::Add(Phase::Services, [] { awake += Clock::GetUnscaledFrameTime(); }));
}

Deadline::Deadline(double seconds) : _end(awake + seconds) {}

double Deadline::GetLeft() const
{
    return _end - awake;
}
