/*
 * Collects links from the device's event and, for one that is already there, from a look at
 * creation. FollowDeepLink stores what no listener takes, and RegisterListener replays that store
 * to the newcomer.
 */
#include "DeepLinkManager.h"

#include "services/Device.h"

REGISTER_COMPONENT(DeepLinkManager)

void DeepLinkManager::OnCreated()
{
    if (!SetInstance())
        return;
    Device::LinkOpened().Add(this, &DeepLinkManager::FollowDeepLink);
    if (!Device::GetLink().empty())
        FollowDeepLink(Device::GetLink());
}

void DeepLinkManager::FollowDeepLink(std::string url)
{
    const std::vector<Listener> asked = _listeners; // one that takes a link may come or go with it
    const bool isTaken = std::ranges::any_of(asked, [&](const Listener& one) { return one.Owner && one.Takes(url); });
    if (!isTaken)
        _pendingDeepLinks.push_back(std::move(url));
}

void DeepLinkManager::RegisterListener(Referable* owner, DeepLinkListener listener)
{
    _listeners.push_back({owner, listener});
    const std::vector<std::string> pending = _pendingDeepLinks; // a link stays until it is taken, whatever goes wrong
    // Equal links may wait side by side; each one taken removes a single entry.
    for (const std::string& url : pending)
        if (listener(url))
            _pendingDeepLinks.erase(std::ranges::find(_pendingDeepLinks, url));
}

void DeepLinkManager::UnregisterListener(const Referable* owner)
{
    // Entries whose owner is gone are cleared out along the way.
    std::erase_if(_listeners, [owner](const Listener& one) { return !one.Owner || one.Owner.Get() == owner; });
}
