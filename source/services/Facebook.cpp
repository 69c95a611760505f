#include "Facebook.h"

#include "engine/world/Phases.h"

namespace
{
StandIn standIn("facebook");
bool isInitialized = false;

[[maybe_unused]] const bool resets = Phases::AddReset([] { isInitialized = false; });
}

Task<Verdict> Facebook::Start()
{
    const Verdict verdict = co_await standIn.Ask();
    isInitialized = static_cast<bool>(verdict);
    co_return verdict;
}

bool Facebook::IsInitialized()
{
    return isInitialized;
}
