#include "RemoteEventRemoteConfig.h"

#include "EventManager.h"

#include <algorithm>

REGISTER_COMPONENT(Common::RemoteEventRemoteConfig)

namespace Common
{
void RemoteEventRemoteConfig::RefreshConfig()
{
    const std::string hash = RemoteConfig::GetAssignmentHash();
    if (hash == _lastConfigHash)
        return;
    _lastConfigHash = hash;
    _eventConfigs.clear();
    _leaderboardConfigs.clear();
    for (const std::string& key : RemoteConfig::GetKeys())
    {
        std::string name = key;
        std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::toupper(letter); });
        if (name.find(LEADERBOARD_KEY) != std::string::npos)
            _leaderboardConfigs.push_back({key, RemoteConfig::GetText(key, "{}")});
        else if (name.find(EVENT_KEY) != std::string::npos)
            _eventConfigs.push_back({key, RemoteConfig::GetText(key, "{}")});
    }
    if (EventManager::Instance)
        EventManager::Instance->Initialize(false);
}
}
