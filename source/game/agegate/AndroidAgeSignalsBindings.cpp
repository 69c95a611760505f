/*
 * Turns the outcome of the platform's age check into one number and hands it to sResultCallback.
 * An unknown status and the caught failures become numbers too, so they still end in a reply.
 */
#include "AndroidAgeSignalsBindings.h"

#include "engine/core/Log.h"
#include "services/AgeSignals.h"

namespace UserAgeGate
{
namespace
{
constexpr int PassableAge = 18;

int ReadAnswer(const AgeSignal& signal)
{
    // With an unknown status the bounds are not read, and the player passes as 18.
    if (signal.Status == AgeSignal::UnknownStatus)
    {
        Log::Warning("AgeGate> Result status is unknown! Default to minimum valid age.");
        return PassableAge;
    }
    Log::Info("AgeGate> Age Lower: {}, Age Upper: {}, Status: {}", signal.Lower, signal.Upper, signal.Status);
    return signal.Upper;
}

int ReadRefusal(const AgeSignalsException& refusal)
{
    constexpr int NotOwned = -8;
    constexpr int InternalError = -100;
    Log::Error("AgeGate> Check Age Signal Operation failed. Error Code: {}, Exception Message: {}", refusal.Code,
               refusal.what());
    return refusal.Code == InternalError || refusal.Code == NotOwned ? 0 : PassableAge;
}
}

void AndroidAgeSignalsBindings::_PlatformRequestProcess(int MinimumAge, bool, int AgeRequestId)
{
    Ask(MinimumAge, AgeRequestId);
}

Task<> AndroidAgeSignalsBindings::Ask(int minimumAge, int ageRequestId)
{
    // Stays 18 unless a signal or a refusal replaces it, so another error lets the player pass as
    // an adult.
    int answer = PassableAge;
    try
    {
        const AgeSignal signal = co_await AgeSignals::Check();
        answer = ReadAnswer(signal);
    }
    catch (const AgeSignalsException& refusal)
    {
        answer = ReadRefusal(refusal);
    }
    catch (const std::exception& error)
    {
        Log::Error("AgeGate> Check Age Signal Operation failed with other Error. Default to passable age. "
                   "Exception Message: {}",
                   error.what());
    }
    // Static, so it needs no pointer to the object that asked, which may be gone after the wait.
    sResultCallback(minimumAge, answer, ageRequestId);
}
}
