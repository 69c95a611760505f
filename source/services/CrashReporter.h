#pragma once

#include "StandIn.h"

// Collects what went wrong on players' devices.
class CrashReporter
{
public:
    static Task<Verdict> Start();
    static void Record(const std::string& what); // the local stand-in keeps the newest ones in its memory
    static std::string GetRecorded();
};
