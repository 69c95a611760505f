#include "Attribution.h"

#include "Settings.h"

#include <stdexcept>

namespace
{
StandIn attributionService("attribution");
}

Task<std::string> Attribution::Start()
{
    const Verdict verdict = co_await attributionService.Ask();
    if (!verdict)
        throw std::runtime_error("The attribution service doesn't answer");
    // Untold, it answers an empty object, so callers still get JSON to parse.
    co_return attributionService.GetAnswer("conversion", "{}");
}

std::string Attribution::GetInvitationAddress()
{
    return Settings::Get("attribution", "InvitationAddress");
}
