#pragma once

#include "EventCatalogue.h"

namespace Common
{
// The studio may take an event, or some of its steps, from the remote configuration while the player is in the middle of it.
// The game remembers the entries; an event that he has begun and whose entry is gone sleeps, and so pays what he has earned
// and ends.
class RemovedEvents
{
public:
    static inline const std::string REMOTE_EVENTS = "REMOTE_EVENTS";

    static EventDatas AddTo(const EventCatalogue& catalogue); // to those that there still are
    // Puts events back as the player left them where he would lose gifts that wait. True when there are any: with the next
    // load they pay, and change.
    static bool PutBackWhereGiftsWait(EventDatas& events, const EventCatalogue& catalogue);
};
}
