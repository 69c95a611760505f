#include "VelmoraTosHandler.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/config/RemotePrivacyDocuments.h"
#include "game/common/ui/Parts.h"
#include "services/Browser.h"
#include "services/LoyaltyServer.h"
#include "services/Settings.h"

REGISTER_COMPONENT(VelmoraTosHandler)

namespace
{
void OpenWhenKnown(const std::string& address)
{
    if (!address.empty())
        Browser::Open(address);
}
}

void VelmoraTosHandler::OnStarted()
{
    const auto isSilent = [](const char* service) { return Settings::Get(service, "Address").empty(); };
    const bool staysHere = LoyaltyServer::IsTrial() &&
                           std::ranges::all_of(std::array{"backend", "location", "sweepstakes", "time"}, isSilent);
    Common::Write(_body, Texts::Get("boot", staysHere ? "TermsKept" : "TermsSent"));
}

void VelmoraTosHandler::OpenTOSLink()
{
    OpenWhenKnown(RemotePrivacyDocuments::GetTosURL());
}

void VelmoraTosHandler::OpenPPLink()
{
    OpenWhenKnown(RemotePrivacyDocuments::GetPrivacyPolicyURL());
}
