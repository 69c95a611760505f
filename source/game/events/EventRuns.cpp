/*
 * Keeps one run of an event as the present one, in the event's own progress, and the others beside
 * it in OtherRuns. TakeUpPresent decides which run should be present and SwitchTo exchanges them:
 * the old one is put aside together with its race record before the new one is taken up or begun.
 * ReplaceBy drops them all for the server's copy. Runs are told apart by their stored start time
 * alone.
 */
#include "EventRuns.h"

#include "EventDates.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"

#include <algorithm>

namespace Common
{
namespace
{
constexpr int EndedRunsKept = 3;

// The times are compared as texts, which relies on ToStored giving a form that sorts by time. The
// end is exclusive: a run from 10:00 to 12:00 is on at 10:00 and over at 12:00. One without an end
// counts as over, since an empty text sorts first.
struct RunTime
{
    std::string StartTimeUTC;
    std::string EndTimeUTC;
    bool HasEnded = false; // and was paid
    FIELDS(StartTimeUTC, EndTimeUTC, HasEnded)

    bool IsOver() const { return EndTimeUTC <= EventDates::ToStored(EventDates::Now()); }
    bool IsOn() const { return StartTimeUTC <= EventDates::ToStored(EventDates::Now()) && !IsOver(); }
};

struct RunsAside
{
    std::vector<EventRun> OtherRuns;
    FIELDS(OtherRuns)
};

// The points in a run's race.
struct RunOfRace
{
    struct Board
    {
        int Score = 0;
        FIELDS(Score)
    };
    Board SaveData;
    FIELDS(SaveData)

    static int GetScore(const EventRun& run)
    {
        RunOfRace race;
        Json::Read(run.Race, race);
        return race.SaveData.Score;
    }
};

RunTime GetTime(const std::string& run)
{
    RunTime time;
    Json::Read(run, time);
    return time;
}

// Its time ran out while it was aside, and its race is still to be paid.
bool IsOwed(const EventRun& run)
{
    const RunTime time = GetTime(run.Progress);
    return time.IsOver() && !time.HasEnded && RunOfRace::GetScore(run) > 0;
}

// An empty record means that there is none, so the key is removed rather than left with an empty
// text.
void StoreOrDelete(const std::string& dataKey, const std::string& record)
{
    if (!record.empty())
        Preferences::SetText(dataKey, record);
    else if (Preferences::Has(dataKey))
        Preferences::Delete(dataKey);
}
}

EventRuns::EventRuns(BaseEvent& event, const BaseEventDataScriptableObject& eventData, std::string secondDataKey)
    : _event(event), _eventData(eventData), _progress(event.BaseEventProgress()),
      _secondDataKey(std::move(secondDataKey))
{
}

void EventRuns::TakeUpPresent()
{
    const std::string next = _eventData.GetCurrentStartTimeString();
    const auto isPresent = [&](const RunTime& time)
    { return time.IsOn() || (time.StartTimeUTC == next && !time.IsOver()); };
    if (_progress.Started && isPresent({_progress.StartTimeUTC, _progress.EndTimeUTC}))
    {
        // A run that was wound up can be present again after the clock was put back. The mark is
        // cleared so that it can end once more, and only a change is saved.
        if (std::exchange(_progress.HasEnded, false))
            _event.Save();
        return;
    }
    if (_progress.IsSaveDataExpired() && !_progress.HasEnded)
        return;

    std::vector<EventRun>& others = _progress.OtherRuns;
    // A run that is over is still taken up when its race is owed, so that it can be wound up and
    // paid. Illegible ones stay where they are.
    const auto isNext = [&](const EventRun& run) {
        return (isPresent(GetTime(run.Progress)) || IsOwed(run)) && _event.GetLegible(run.Progress) != Legible::Nothing;
    };
    const auto found = std::ranges::find_if(others, isNext);
    if (found != others.end())
    {
        // Copied and erased before the switch, because SetAside changes the same vector and a
        // reference into it would not survive.
        const EventRun present = *found;
        others.erase(found);
        SwitchTo(present);
    }
    else if (_progress.Started && !_event.WasLastRun(_eventData))
        SwitchTo({});
    else if (!_progress.Started)
        _event.BeginPresentRun(_eventData);
}

void EventRuns::SwitchTo(const EventRun& present)
{
    // This must come first: what follows overwrites both the progress and the second record.
    if (_progress.Started)
        SetAside({_event.GetRun(), _secondDataKey.empty() ? "" : Preferences::GetText(_secondDataKey)});
    if (present.Progress.empty())
        _event.BeginPresentRun(_eventData);
    else
        _event.TakeUp(present.Progress);
    _progress.HasEnded = false;
    StoreOrDelete(_secondDataKey, present.Race);
    _event.FitTo(_eventData);
    _event.Save();
    Log::Info("{}: the present run is that from {}", _event.GetEventID(), _progress.StartTimeUTC);
}

bool EventRuns::HasGains(const EventRun& run) const
{
    return RunOfRace::GetScore(run) > 0 || _event.HasGains(run.Progress);
}

void EventRuns::SetAside(const EventRun& run)
{
    std::vector<EventRun>& runs = _progress.OtherRuns;
    const std::string start = GetTime(run.Progress).StartTimeUTC;
    // A run that is put aside again replaces its older entry, so no start time is there twice.
    std::erase_if(runs, [&](const EventRun& other) { return GetTime(other.Progress).StartTimeUTC == start; });
    runs.push_back(run);
    // A clock that is far ahead, and jumps, begins many runs. Those without anything in them push no other out.
    int ended = 0;
    // Walks from the newest entry back, so that erasing doesn't shift those still to be looked at.
    // Of five ended runs with gains, the last three stay and the first two go. Runs without gains
    // go uncounted, and those not yet over stay.
    for (std::size_t index = runs.size(); index-- > 0;)
        if (GetTime(runs[index].Progress).IsOver() && (!HasGains(runs[index]) || ++ended > EndedRunsKept))
            runs.erase(runs.begin() + static_cast<std::ptrdiff_t>(index));
}

bool EventRuns::IsPresentAside() const
{
    return std::ranges::any_of(_progress.OtherRuns, [](const EventRun& run) { return GetTime(run.Progress).IsOn(); });
}

bool EventRuns::IsPresent(const std::string& copy) const
{
    const std::string start = GetTime(copy).StartTimeUTC;
    const bool isUnreadable = !copy.empty() && !EventDates::FromStored(start); // it is taken for the present one
    return isUnreadable || start == _progress.StartTimeUTC;
}

// None is waited for that was begun while the clock was ahead: the next event may need its race.
bool EventRuns::AreOver(const std::string& record)
{
    const RunTime time = GetTime(record);
    RunsAside aside;
    Json::Read(record, aside);
    // An end that is missing must not pass for one that is over, though IsOver alone would say so.
    return !time.EndTimeUTC.empty() && time.IsOver() &&
           std::ranges::none_of(aside.OtherRuns, [](const EventRun& run) { return GetTime(run.Progress).IsOn(); });
}

// The rewards that were marked in other runs went with the player's former record. What the copy doesn't know of the present
// run begins anew.
void EventRuns::ReplaceBy(const std::string& copy)
{
    // Checked before anything is changed, so a copy that can't be read leaves the player's runs as
    // they were.
    if (!copy.empty() && _event.GetLegible(copy) == Legible::Nothing)
        throw std::runtime_error("the server's progress of the event " + _event.GetEventID() + " can't be read");
    // Asked while _progress still holds the device's run, with whose start the copy is compared.
    if (!IsPresent(copy))
        StoreOrDelete(_secondDataKey, ""); // the copy's follows
    _progress.OtherRuns.clear();
    StoreOrDelete(_event.GetEventID(), copy);
    _event.Load(_eventData);
}
}
