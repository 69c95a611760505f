#pragma once

#include "game/common/singletons/MonoBehaviourSingleton.h"

#include <functional>

// Hands the links that open the game to whoever understands them. One that nobody takes waits for later listeners.
class DeepLinkManager : public Common::MonoBehaviourSingleton<DeepLinkManager>
{
public:
    static constexpr bool InstantiateDefault = true;
    using DeepLinkListener = std::function<bool(const std::string& url)>; // true when it took the link

    // Listeners are asked in this order, and no longer once their owner is gone.
    void RegisterListener(Referable* owner, DeepLinkListener listener);
    void UnregisterListener(const Referable* owner);
    void FollowDeepLink(std::string url);

    void OnCreated() override;

private:
    struct Listener
    {
        Ref<Referable> Owner;
        DeepLinkListener Takes;
    };
    std::vector<Listener> _listeners;
    std::vector<std::string> _pendingDeepLinks;

    WATCH(_pendingDeepLinks)
};
