#include "CoreServices.h"

#include "engine/world/Phases.h"

namespace
{
StandIn core("core");
StandIn probe("probe");
bool isSignedIn = false;

AT_START(Phases::AddReset([] { isSignedIn = false; }));
}

Task<Verdict> CoreServices::Start()
{
    return core.Ask();
}

Task<Verdict> CoreServices::ProbeConnection()
{
    return probe.Ask();
}

bool CoreServices::IsSignedIn()
{
    return isSignedIn;
}

Task<Verdict> CoreServices::SignInAnonymously()
{
    const Verdict verdict = co_await core.Ask();
    // A failed attempt also ends an earlier sign-in.
    isSignedIn = static_cast<bool>(verdict);
    co_return verdict;
}
