/*
 * Works out where a link leads and hides its object when there is no address that Browser allows.
 * The check runs at creation and again when a fetch of the remote configuration completes, so a
 * hidden link can appear later and a shown one can vanish.
 */
#include "OutsideLink.h"

#include "RemotePrivacyDocuments.h"

#include "services/Browser.h"
#include "services/LoyaltyServer.h"
#include "services/RemoteConfig.h"
#include "services/Settings.h"

REGISTER_COMPONENT(Common::OutsideLink)

namespace Common
{
namespace
{
std::string FindStore()
{
    const std::string address = RemoteConfig::GetText("StorePathAndroid");
    // A remote address that Browser does not allow gives way to the one in the settings.
    return Browser::IsAllowed(address) ? address : Settings::Get("store", "Page");
}

std::string Find(OutsideLink::Page page)
{
    using enum OutsideLink::Page;
    switch (page)
    {
    case Terms: return RemotePrivacyDocuments::GetTosURL();
    case Privacy: return RemotePrivacyDocuments::GetPrivacyPolicyURL();
    case Support: return "mailto:" + RemoteConfig::GetText("SupportAddress");
    case Store: return FindStore();
    case Loyalty: return LoyaltyServer::GetWebsite();
    }
    // Reached only by a value outside the enum; the empty address then hides the link.
    return {};
}
}

std::string OutsideLink::GetAddress(Page page)
{
    const std::string address = Find(page);
    // Covers the store address from the settings too, which FindStore returns without a check of
    // its own.
    return Browser::IsAllowed(address) ? address : "";
}

void OutsideLink::OnCreated()
{
    ShowOrHide();
    // Whether the fetch succeeded makes no difference: the address is worked out anew either way.
    RemoteConfig::FetchCompleted().Add(this, [this](bool) { ShowOrHide(); });
}

void OutsideLink::ShowOrHide()
{
    GetObject().SetActive(!GetAddress(_leadsTo).empty());
}
}
