/*
 * Keeps the dates on which a sale was shown, and the start and end of an initial offer that comes
 * only once. Dates are stored as text and converted through EventDates, with two extreme dates
 * serving as marks for "over" and "not begun". For the offer, LoadInternal settles the times of a
 * loaded record, BeginPresentRun those of a run that begins, and both use UpdateStartAndEndTime
 * for one that has started. TakeUp keeps purchases when a run is taken up.
 */
#include "IAPSaleEvent.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "game/common/time/PastMoment.h"
#include "game/events/EventDates.h"
#include "game/events/manager/EventManager.h"

#include <algorithm>

namespace Common
{
namespace
{
// Also a mark: BeginPresentRun compares the stored end with this exact text, so records written
// with another spelling would no longer be recognised.
const std::string Earliest = "0001-01-01 00:00:00Z";
const std::string Latest = "9999-12-31 23:59:59Z";
}

void IAPSaleEventSaveData::CreateSaveDataInternal(int numSteps)
{
    SaveDataWithSteps::CreateSaveDataInternal(numSteps);
    // Only a record without a date starts counting now; one that has a first showing keeps its
    // intervals.
    if (FirstPopupDate.empty())
        CountIntervalsFrom(EventDates::Now());
}

void IAPSaleEventSaveData::CountIntervalsFrom(DateTime start)
{
    FirstPopupDate = LastPopupDate = EventDates::ToStored(start);
}

void IAPSaleEventSaveData::SetLastPopupDate(DateTime date)
{
    LastPopupDate = EventDates::ToStored(date);
}

DateTime IAPSaleEventSaveData::GetFirstPopupDate() const
{
    // A date that can't be read becomes the default DateTime, so callers get a value in any case.
    return EventDates::FromStored(FirstPopupDate).value_or(DateTime{});
}

DateTime IAPSaleEventSaveData::GetLastPopupDate() const
{
    return EventDates::FromStored(LastPopupDate).value_or(DateTime{});
}

void IAPSaleEvent::OnRead()
{
    // Taken once, so that both dates are held against the same moment.
    const std::string now = EventDates::ToStored(EventDates::Now());
    for (std::string* date : {&_eventProgress.FirstPopupDate, &_eventProgress.LastPopupDate})
        if (!EventDates::FromStored(*date))
        {
            // Logged before the date is replaced, while the unreadable text is still there.
            Log::Warning("{}: the date of a showing, \"{}\", can't be read", _eventID, *date);
            *date = Earliest;
            Save();
        }
        else if (PastMoment::PutRight(*date, now))
            Save();
}

void IAPInitialOfferEvent::LoadInternal(const BaseEventDataScriptableObject& eventData)
{
    IAPSaleEvent::LoadInternal(eventData);
    // With a preference under the event's ID the stored times stand, and are worked out anew only
    // if the start can't be read.
    if (Preferences::Has(_eventID))
    {
        if (!EventDates::FromStored(_eventProgress.StartTimeUTC))
        {
            UpdateStartAndEndTime(static_cast<const IAPInitialOfferEventDataScriptableObject&>(eventData));
            Log::Warning("{}: the offer begins anew, until {}", _eventID, _eventProgress.EndTimeUTC);
            Save();
        }
        return;
    }
    // Without that preference, a first run is an offer still to come, so its end is put as far off
    // as possible.
    if (IsFirstRun())
    {
        _eventProgress.EndTimeUTC = Latest; // until it starts
        return;
    }
    // Neither a preference nor a first run: an end in year 1 is long past, and BeginPresentRun
    // leaves such a record as it is.
    _eventProgress.StartTimeUTC = _eventProgress.EndTimeUTC = Earliest; // never again
    Save();
}

void IAPInitialOfferEvent::BeginPresentRun(const BaseEventDataScriptableObject& eventData)
{
    // A started offer gets both times afresh; one that waits gets only its start, and its end
    // stays far off.
    if (_eventProgress.Started)
        UpdateStartAndEndTime(static_cast<const IAPInitialOfferEventDataScriptableObject&>(eventData));
    else if (_eventProgress.EndTimeUTC != Earliest)
        _eventProgress.StartTimeUTC = eventData.GetCurrentStartTimeString();
}

bool IAPInitialOfferEvent::WasLastRun(const BaseEventDataScriptableObject&)
{
    // Whatever the event's data says, a run that has ended is the last.
    return _eventProgress.HasEnded;
}

// It comes once: what was bought while the clock was wrong is bought.
void IAPInitialOfferEvent::TakeUp(const std::string& run)
{
    // Copied first, because the base class may change the record while it takes up the run.
    const IAPSaleEventSaveData before = _eventProgress;
    IAPSaleEvent::TakeUp(run);
    // Or-ed, so that a purchase known to either record stays; only this flag and the steps'
    // rewards are carried over.
    _eventProgress.Completed |= before.Completed;
    // The two records may differ in length: with 3 steps before and 2 now, only steps 0 and 1 are
    // merged.
    const std::size_t steps = std::min(before.EventGoalProgress.size(), _eventProgress.EventGoalProgress.size());
    for (std::size_t step = 0; step < steps; ++step)
        _eventProgress.EventGoalProgress[step].StepRewardGiven |= before.EventGoalProgress[step].StepRewardGiven;
}

void IAPInitialOfferEvent::UpdateStartAndEndTime(const IAPInitialOfferEventDataScriptableObject& eventData)
{
    // The end is worked out from this same start, so that the two times belong together.
    const DateTime start = eventData.GetCurrentStartTime();
    _eventProgress.StartTimeUTC = EventDates::ToStored(start);
    _eventProgress.EndTimeUTC = EventDates::ToStored(eventData.GetCurrentEndTime(start));
}
}
