/*
 * Words the terms according to whether the game has services to talk to, and opens the terms and
 * the privacy policy in the browser on request.
 */
#include "VelmoraTosHandler.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/config/RemotePrivacyDocuments.h"
#include "game/common/ui/Parts.h"
#include "services/Browser.h"
#include "services/Settings.h"

REGISTER_COMPONENT(VelmoraTosHandler)

namespace
{
void OpenWhenKnown(const std::string& address)
{
    // While the address is still empty, a tap does nothing.
    if (!address.empty())
        Browser::Open(address);
}
}

void VelmoraTosHandler::OnStarted()
{
    const std::array services{"backend", "location", "loyalty", "sweepstakes", "time"};
    // A single service with an address is enough for TermsSent; TermsKept needs all five to be
    // without one.
    const bool staysHere = std::ranges::none_of(services, &Settings::HasAddress);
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
