/*
 * Turns a cooldown into a stored end moment and back; an unreadable value gives the default date.
 */
#include "WatchAdsEvent.h"

#include "game/events/EventDates.h"

namespace Common
{
void WatchAdsEventSaveData::SetAdCooldownEndTime(TimeSpan fromNow)
{
    AdCooldownEndTimeUTC = EventDates::ToStored(EventDates::Now() + fromNow);
}

DateTime WatchAdsEventSaveData::GetAdCooldownEndTime() const
{
    return EventDates::FromStored(AdCooldownEndTimeUTC).value_or(DateTime{});
}
}
