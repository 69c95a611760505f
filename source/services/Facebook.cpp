#include "Facebook.h"

#include "Device.h"
#include "engine/device/Secrets.h"
#include "engine/world/Phases.h"

namespace
{
StandIn facebookService("facebook");
bool isInitialized = false;
constexpr const char* AccessTokenKey = "facebook.accessToken";

AT_START(Phases::AddReset([] { isInitialized = false; }));
}

Task<Verdict> Facebook::Start()
{
    const Verdict verdict = co_await facebookService.Ask();
    // A failed start also takes back an earlier good one.
    isInitialized = static_cast<bool>(verdict);
    co_return verdict;
}

bool Facebook::IsInitialized()
{
    return isInitialized;
}

Task<bool> Facebook::LogIn()
{
    const Verdict verdict = co_await facebookService.Ask();
    // Any bad verdict ends here, and a token from an earlier login stays.
    if (!verdict)
        co_return false;
    Secrets::Set(AccessTokenKey, facebookService.GetAnswer("Token", "facebook-of-" + Device::GetId()));
    co_return true;
}

void Facebook::LogOut()
{
    Secrets::Delete(AccessTokenKey);
}

std::string Facebook::GetAccessToken()
{
    return isInitialized ? Secrets::Get(AccessTokenKey) : "";
}
