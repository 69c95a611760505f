#pragma once

#include "engine/world/Task.h"

#include <stdexcept>

// How old the player is, as far as the platform tells: a range of years, and how sure it is.
struct AgeSignal
{
    int Lower = 0;
    int Upper = 0;
    int Status = 0;

    static constexpr int UnknownStatus = 4;
};

// The platform's own refusal.
struct AgeSignalsException : std::runtime_error
{
    int Code;
    explicit AgeSignalsException(int code) : std::runtime_error("The platform refused"), Code(code) {}
};

// For now a stand-in, the service "age", which knows an adult. A tester may tell it somebody else's "lower", "upper" and
// "status".
class AgeSignals
{
public:
    static Task<AgeSignal> Check(); // ends within seconds
};
