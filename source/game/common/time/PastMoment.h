#pragma once

#include <type_traits>

// A moment that was stored when it came, as a date or as a text that sorts like one.
namespace PastMoment
{
// One that seems to lie ahead was stored while the device's clock was ahead, and would keep the player waiting for it:
// it counts as now. True when it did, and has to be stored anew.
template <class Time>
bool PutRight(Time& moment, const std::type_identity_t<Time>& now, const std::type_identity_t<Time>& latest)
{
    if (moment <= latest)
        return false;
    moment = now;
    return true;
}

template <class Time>
bool PutRight(Time& moment, const std::type_identity_t<Time>& now)
{
    return PutRight(moment, now, now);
}
}
