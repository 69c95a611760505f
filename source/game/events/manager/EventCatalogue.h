#pragma once

#include "game/common/rewards/EventRewardParameter.h"
#include "game/events/EventNames.h"
#include "game/events/leaderboard/LeaderboardModeData.h"
#include "game/events/manager/RemoteEventRemoteConfig.h"

#include <memory>
#include <string>
#include <vector>

namespace Common
{
class BaseEventDataScriptableObject;

using EventData = std::shared_ptr<const BaseEventDataScriptableObject>;
using EventDatas = std::vector<EventData>;

// What events there are: those of the game, those of them that the remote configuration has changed, and those it brought.
class EventCatalogue
{
public:
    void Load(const std::vector<EventFileName>& files); // more of the game's own
    // What breaks a rule is left out with a line in the log, and the event stays as it was: after a start, as the entry had it
    // when it held last.
    void ApplyRemote(const RemoteEventRemoteConfig::ConfigsByEvent& last);
    bool MatchesRemote() const; // nothing new came since

    EventDatas GetAll() const;
    const RemoteEventRemoteConfig::ConfigsByEvent& GetRemote() const { return _remoteConfigs; } // those that hold
    EventData FindOriginal(const std::string& eventID) const; // the game's own, as it came with it
    const LeaderboardModeCollectionEventData* FindRace(const std::string& eventID) const; // from afar
    std::vector<EventRewardParameter> GetGoods(const std::string& iapID, const std::string& productID) const;

private:
    EventDatas _originals; // the game's own as it came with them
    EventDatas _localEvents;
    EventDatas _overriddenEvents;
    EventDatas _remoteEvents;
    RemoteEventRemoteConfig::ConfigsByEvent _remoteConfigs;
    std::vector<LeaderboardModeCollectionEventData> _races;
    std::string _lastConfigHash;

    void ReadRaces(const std::vector<RemoteEventRemoteConfig::Config>& configs);
    std::string ApplyRemoteEvent(const RemoteEventRemoteConfig::Config& config);
    EventData FindOwn(const std::string& eventID) const;
};
}
