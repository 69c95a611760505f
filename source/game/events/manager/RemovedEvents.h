#pragma once

#include "EventCatalogue.h"

namespace Common
{
// The studio may take an event, or some of its steps, from the remote configuration while the player is in the middle of it.
// The game remembers what held last; an event that he has begun and that is gone pays what he has earned, and ends when its
// time is over.
class RemovedEvents
{
public:
    static inline const std::string REMOTE_EVENTS = "REMOTE_EVENTS";

    RemovedEvents(); // as they are remembered

    const RemoteEventRemoteConfig::ConfigsByEvent& GetRemembered() const { return _remembered; }
    // Puts events back as the player left them where he would lose gifts that wait. True when there are any: with the next
    // load they pay, and change.
    bool PutBackWhereGiftsWait(EventDatas& events, const EventCatalogue& catalogue) const;
    EventDatas AddTo(const EventCatalogue& catalogue) const; // to those that there still are, and remembers these

private:
    RemoteEventRemoteConfig::ConfigsByEvent _remembered;

    EventData GetFormer(const std::string& eventID, const EventData& original) const;
};
}
