// The device's clock may be wrong, and be put right later. Then the player has again what he had: the run whose time it is
// goes on, with its pass and the marks of what was paid, and those of other times wait beside it.

#include "BaseEventOrganizer.h"

#include "EventDates.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"

#include <algorithm>

namespace Common
{
namespace
{
constexpr int EndedRunsKept = 3;

struct RunTime
{
    std::string StartTimeUTC;
    std::string EndTimeUTC;
    FIELDS(StartTimeUTC, EndTimeUTC)

    bool HasEnded() const { return EndTimeUTC <= EventDates::ToStored(EventDates::Now()); }
    bool IsOn() const { return StartTimeUTC <= EventDates::ToStored(EventDates::Now()) && !HasEnded(); }
};

// What the player may have reached in a run, whatever its kind.
struct RunGains
{
    struct Step
    {
        bool StepRewardGiven = false;
        int StepGoal = 0;
        FIELDS(StepRewardGiven, StepGoal)
    };
    struct Race
    {
        int Score = 0;
        FIELDS(Score)
    };
    bool IsVipActive = false;
    std::vector<Step> EventGoalProgress;
    Race SaveData;
    FIELDS(IsVipActive, EventGoalProgress, SaveData)
};

bool HasGains(const EventRun& run)
{
    RunGains gains;
    Json::Read(run.Progress, gains);
    Json::Read(run.Race, gains);
    return gains.IsVipActive || gains.SaveData.Score > 0 ||
           std::ranges::any_of(gains.EventGoalProgress,
                               [](const RunGains::Step& step) { return step.StepRewardGiven || step.StepGoal > 0; });
}

RunTime GetTime(const std::string& run)
{
    RunTime time;
    Json::Read(run, time);
    return time;
}

std::string ReadRace(const std::string& dataKey)
{
    return dataKey.empty() ? "" : Preferences::GetText(dataKey);
}

void StoreOrDelete(const std::string& dataKey, const std::string& record)
{
    if (!record.empty())
        Preferences::SetText(dataKey, record);
    else if (Preferences::Has(dataKey))
        Preferences::Delete(dataKey);
}
}

bool BaseEventOrganizer::IsAheadOfTime() const
{
    return EventDates::Now() < StartTime();
}

void BaseEventOrganizer::CheckTime()
{
    DestroyEventIcon();
    SetStartingState();
}

// One that has ended since the last visit is wound up first; what comes after it asks again.
void BaseEventOrganizer::TakeUpPresentRun()
{
    BaseEvent& event = BaseEventInstance();
    BaseEventSaveData& progress = Progress();
    const std::string next = BaseEventData().GetCurrentStartTimeString();
    const auto isPresent = [&](const RunTime& time)
    { return time.IsOn() || (time.StartTimeUTC == next && !time.HasEnded()); };
    if (progress.Started && isPresent({progress.StartTimeUTC, progress.EndTimeUTC}))
    {
        if (std::exchange(progress.HasEnded, false))
            event.Save();
        return;
    }
    if (progress.Started && !progress.HasEnded && IsPastEndTime())
        return;

    std::vector<EventRun>& others = progress.OtherRuns;
    const auto found = std::ranges::find_if(
        others, [&](const EventRun& run) { return isPresent(GetTime(run.Progress)) && event.CanRead(run.Progress); });
    if (found != others.end())
    {
        const EventRun present = *found;
        others.erase(found);
        SwitchTo(present);
    }
    else if (progress.Started && !event.WasLastRun(BaseEventData()))
        SwitchTo({});
    else if (!progress.Started)
        event.BeginPresentRun(BaseEventData());
}

void BaseEventOrganizer::SwitchTo(const EventRun& present)
{
    BaseEvent& event = BaseEventInstance();
    if (IsStarted())
        SetRunAside({event.GetRun(), ReadRace(GetSecondDataKey())});
    if (present.Progress.empty())
        event.BeginPresentRun(BaseEventData());
    else
        event.TakeUp(present.Progress);
    Progress().HasEnded = false;
    StoreOrDelete(GetSecondDataKey(), present.Race);
    event.FitTo(BaseEventData());
    event.Save();
    Log::Info("{}: the present run is that from {}", EventID(), Progress().StartTimeUTC);
}

bool BaseEventOrganizer::IsPresentRunAside() const
{
    return std::ranges::any_of(Progress().OtherRuns, [](const EventRun& run) { return GetTime(run.Progress).IsOn(); });
}

void BaseEventOrganizer::SetRunAside(const EventRun& run)
{
    std::vector<EventRun>& runs = Progress().OtherRuns;
    const std::string start = GetTime(run.Progress).StartTimeUTC;
    std::erase_if(runs, [&](const EventRun& other) { return GetTime(other.Progress).StartTimeUTC == start; });
    runs.push_back(run);
    // A clock that is far ahead, and jumps, begins many runs. Those without anything in them push no other out.
    int ended = 0;
    for (std::size_t index = runs.size(); index-- > 0;)
        if (GetTime(runs[index].Progress).HasEnded() && (!HasGains(runs[index]) || ++ended > EndedRunsKept))
            runs.erase(runs.begin() + static_cast<std::ptrdiff_t>(index));
}

// The server's copy

void BaseEventOrganizer::ReloadSaveData(const std::string& dataKey, const std::string& jsonData)
{
    ReloadSaveDataInternal(dataKey, jsonData);
    SetStartingState();
    if (dataKey == EventID())
        _isCopyOfPresentRun = jsonData.empty() || GetTime(jsonData).StartTimeUTC == Progress().StartTimeUTC;
}

// All runs are those of the copy, for the rewards that were marked in others went with the player's former record. What the
// copy doesn't know of the present run begins anew.
void BaseEventOrganizer::ReloadSaveDataInternal(const std::string& dataKey, const std::string& jsonData)
{
    BaseEvent& event = BaseEventInstance();
    if (!jsonData.empty() && !event.CanRead(jsonData))
        throw std::runtime_error("the server's progress of the event " + EventID() + " can't be read");
    if (GetTime(jsonData).StartTimeUTC != Progress().StartTimeUTC)
        StoreOrDelete(GetSecondDataKey(), ""); // the copy's follows
    Progress().OtherRuns.clear();
    StoreOrDelete(dataKey, jsonData);
    event.Load(BaseEventData());
}
}
