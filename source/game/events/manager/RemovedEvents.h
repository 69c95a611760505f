#pragma once

#include "EventCatalogue.h"

namespace Common
{
// The studio may take an event from the remote configuration while the player is in the middle of it. The game remembers
// the entries; an event that he has begun and whose entry is gone sleeps, and so pays what he has earned and ends.
class RemovedEvents
{
public:
    static inline const std::string REMOTE_EVENTS = "REMOTE_EVENTS";

    static EventDatas AddTo(EventDatas events); // to those that there still are
};
}
