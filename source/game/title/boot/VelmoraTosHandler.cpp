#include "VelmoraTosHandler.h"

#include "engine/interface/Canvas.h"
#include "game/common/config/RemotePrivacyDocuments.h"
#include "services/Browser.h"

REGISTER_COMPONENT(VelmoraTosHandler)

namespace
{
void OpenWhenKnown(const std::string& address)
{
    if (!address.empty())
        Browser::Open(address);
}
}

void VelmoraTosHandler::OpenTOSLink()
{
    OpenWhenKnown(RemotePrivacyDocuments::GetTosURL());
}

void VelmoraTosHandler::OpenPPLink()
{
    OpenWhenKnown(RemotePrivacyDocuments::GetPrivacyPolicyURL());
}
