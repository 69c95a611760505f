#pragma once

#include "StandIn.h"

// Collects what went wrong on players' devices.
class CrashReporter
{
public:
    static Task<Verdict> Start();
};
