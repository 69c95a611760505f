#include "VelmoraTosHandler.h"

#include "engine/device/Preferences.h"
#include "engine/interface/Canvas.h"
#include "game/common/config/RemotePrivacyDocuments.h"
#include "services/Browser.h"

REGISTER_COMPONENT(VelmoraTosHandler)

namespace
{
const std::string ACCEPTED_TOS_KEY = "ACCEPTED_TOS";

void OpenWhenKnown(const std::string& address)
{
    if (!address.empty())
        Browser::Open(address);
}
}

bool VelmoraTosHandler::RunTOSCheckpoint()
{
    const bool mustAsk = Preferences::GetInteger(ACCEPTED_TOS_KEY) != 1;
    if (_TOSCanvas)
        _TOSCanvas->SetEnabled(mustAsk);
    return mustAsk;
}

void VelmoraTosHandler::AcceptTOS()
{
    if (_TOSCanvas)
        _TOSCanvas->SetEnabled(false);
    Preferences::SetInteger(ACCEPTED_TOS_KEY, 1);
}

void VelmoraTosHandler::OpenTOSLink()
{
    OpenWhenKnown(RemotePrivacyDocuments::GetTosURL());
}

void VelmoraTosHandler::OpenPPLink()
{
    OpenWhenKnown(RemotePrivacyDocuments::GetPrivacyPolicyURL());
}
