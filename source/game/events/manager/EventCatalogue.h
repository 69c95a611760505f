#pragma once

#include "game/common/rewards/EventRewardParameter.h"
#include "game/events/EventNames.h"
#include "game/events/manager/RemoteEventRemoteConfig.h"

#include <memory>
#include <string>
#include <vector>

namespace Common
{
class BaseEventDataScriptableObject;
class EventIconDictionaryScriptableObject;
class PopupDialogDictionaryScriptableObject;

using EventData = std::shared_ptr<const BaseEventDataScriptableObject>;
using EventDatas = std::vector<EventData>;

// What events there are: those of the game, those of them that the remote configuration has changed, and those it brought.
class EventCatalogue
{
public:
    void Load(const std::vector<EventFileName>& files); // more of the game's own
    // What can't be used is left out, and the event stays as it was. New ones need icons and dialogs that the game has.
    void ApplyRemote(const EventIconDictionaryScriptableObject* icons,
                     const PopupDialogDictionaryScriptableObject* dialogs);
    bool MatchesRemote() const; // nothing new came since

    EventDatas GetAll() const;
    std::vector<EventRewardParameter> GetGoods(const std::string& iapID, const std::string& productID) const;

private:
    EventDatas _localEvents;
    EventDatas _overriddenEvents;
    EventDatas _remoteEvents;
    std::string _lastConfigHash;

    void ApplyRemoteEvent(const RemoteEventRemoteConfig::Config& config,
                          const EventIconDictionaryScriptableObject* icons,
                          const PopupDialogDictionaryScriptableObject* dialogs);
    EventData FindOwn(const std::string& eventID) const;
    std::string FindClash(const BaseEventDataScriptableObject& event) const; // with another event; "" for none
};
}
