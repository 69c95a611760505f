#include "AgeSignals.h"

#include "StandIn.h"

#include <charconv>

namespace
{
StandIn ageService("age");

int GetNumber(const char* key, int usual)
{
    const std::string told = ageService.GetAnswer(key);
    // Text that is no number, or one too large for an int, leaves usual as it was.
    std::from_chars(told.data(), told.data() + told.size(), usual);
    return usual;
}
}

Task<AgeSignal> AgeSignals::Check()
{
    constexpr int Adult = 18;
    constexpr int Oldest = 120;
    const Verdict verdict = co_await ageService.Ask();
    if (verdict.How == Verdict::Kind::Refused)
        throw AgeSignalsException(verdict.Code);
    if (!verdict)
        throw std::runtime_error("The platform doesn't answer");
    co_return AgeSignal{GetNumber("lower", Adult), GetNumber("upper", Oldest), GetNumber("status", 0)};
}
