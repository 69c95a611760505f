/*
 * Keeps the age gate's open requests and its one remembered age. IsAgeAllowed answers at once from
 * a remembered age; otherwise it stores the callback under a number and starts the platform's
 * check, whose reply comes back through the static sResultCallback to the current instance.
 * ResultCallback turns a valid reply into an age group, remembers it and calls the stored
 * callback.
 */
#include "PlatformBindingInterface.h"

namespace UserAgeGate
{
namespace
{
constexpr int Adult = 18;

int BucketOf(int age)
{
    // From 13 up, ages are rounded down to 13, 16 or 18, so 15 becomes 13 and fails a minimum of
    // 14.
    return age <= 12 ? PlatformBindingInterface::DEFAULT_AGE : age <= 15 ? 13 : age <= 17 ? 16 : Adult;
}

// Most failures count as an adult: they are no reason to keep a player out.
int Translate(int answer)
{
    // Below 1 it is a code: -1 gives 0 and so the group 11, while -3 gives 18.
    if (answer >= 1)
        return answer;
    return answer == static_cast<int>(eAgeCheckResults::DECLINED) ? 0 : Adult;
}
}

PlatformBindingInterface::PlatformBindingInterface(std::shared_ptr<GamecoreInterface> host)
    : CurrentGamecoreInterface(std::move(host))
{
    CurrentPlatformBindingInterfaceInstance = this;
}

PlatformBindingInterface::~PlatformBindingInterface()
{
    // An older instance must not unset a newer one that has taken its place.
    if (CurrentPlatformBindingInterfaceInstance == this)
        CurrentPlatformBindingInterfaceInstance = nullptr;
}

void PlatformBindingInterface::ResetAssumedAge()
{
    AssumedAge = DEFAULT_AGE;
    PreviousAgeCheckResult = eAgeCheckResults::UNCHECKED;
}

void PlatformBindingInterface::IsAgeAllowed(int MinimumAge, bool DefaultValue, PravixAgeResponseFunc Callback)
{
    CurrentGamecoreInterface->PrintLog(fmt::format("Age check started = {}", MinimumAge), true);
    if (PreviousAgeCheckResult != eAgeCheckResults::UNCHECKED)
    {
        CurrentGamecoreInterface->PrintLog(fmt::format("Already checked. AssumedAge = {}", AssumedAge), true);
        return Callback(AssumedAge >= MinimumAge);
    }
    const int id = BaseAgePacketId++;
    // Stored before the platform is asked, so that a reply within that very call finds it.
    AgeRequests[id] = {std::move(Callback)};
    CurrentGamecoreInterface->PrintLog("Unchecked. starting new request...", true);
    _PlatformRequestProcess(MinimumAge, DefaultValue, id);
}

void PlatformBindingInterface::sResultCallback(int MinimumAgeRequest, int LowerBounds, int AgeRequestId)
{
    if (CurrentPlatformBindingInterfaceInstance)
        CurrentPlatformBindingInterfaceInstance->ResultCallback(MinimumAgeRequest, LowerBounds, AgeRequestId);
}

void PlatformBindingInterface::ResultCallback(int MinimumAgeRequest, int LowerBounds, int AgeRequestId)
{
    CurrentGamecoreInterface->PrintLog(fmt::format("Lower Bounds raw = {}", LowerBounds), true);
    const bool isValid = LowerBounds != static_cast<int>(eAgeCheckResults::BAD_LOWER_BOUND);
    // A bad lower bound leaves the state UNCHECKED, so the next call asks the platform again.
    PreviousAgeCheckResult = isValid ? eAgeCheckResults::OK : eAgeCheckResults::UNCHECKED;
    if (isValid)
    {
        AssumedAge = BucketOf(Translate(LowerBounds));
        CurrentGamecoreInterface->PrintLog(fmt::format("AssumedAge = {}", AssumedAge), true);
    }
    else
        CurrentGamecoreInterface->PrintWarning("Query problem! UNCHECKED for now...", true);

    // Taken out of the map before the callback runs, so a request is answered at most once; an
    // unknown number yields nothing.
    const auto request = AgeRequests.extract(AgeRequestId);
    if (request && request.mapped().UserCallback)
        request.mapped().UserCallback(isValid && AssumedAge >= MinimumAgeRequest);
}
}
