/*
 * Sorts the entries of the remote configuration into events and leaderboards by their keys, and
 * has the EventManager initialize again whenever the assignment hash has changed.
 */
#include "RemoteEventRemoteConfig.h"

#include "EventManager.h"
#include "game/common/utilities/Utilities.h"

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
        const std::string name = Utilities::ToUpper(key);
        // Leaderboards are tested first, since a key like "event_leaderboardmode" holds both words
        // and must not count as an event.
        if (name.find(LEADERBOARD_KEY) != std::string::npos)
            _leaderboardConfigs.push_back({key, RemoteConfig::GetText(key, "{}")});
        else if (name.find(EVENT_KEY) != std::string::npos)
            _eventConfigs.push_back({key, RemoteConfig::GetText(key, "{}")});
    }
    if (EventManager::Instance)
        EventManager::Instance->Initialize(false);
}
}
