#include "BaseEventDataScriptableObject.h"

#include "EventDates.h"
#include "EventRules.h"

#include "engine/device/Preferences.h"
#include "engine/interface/Texts.h"
#include "engine/world/Clock.h"
#include "game/common/time/TimeSync.h"

#include <fmt/ranges.h>
#include <ctime>

namespace Common
{
std::string EventText::Get() const
{
    return Entry.empty() ? "" : Texts::Get(Table, Entry);
}

std::string BaseEventStepData::Validate(const std::string& childIndex) const
{
    return _stepRewards.empty() ? "\nThe reward at index [" + childIndex + "] has no rewards!" : "";
}

std::string BaseEventStepData::ValidateAll(ItemView<const BaseEventStepData> steps)
{
    if (steps.Count() == 0)
        return "This event has no steps!";
    std::string faults;
    for (int index = 0; index < steps.Count(); ++index)
        if (const std::string fault = steps[index].Validate(std::to_string(index)); !fault.empty())
            faults += (faults.empty() ? "\nEvent steps:" : "\n") + fault;
    return faults;
}

void BaseEventDataScriptableObject::Awake(const std::string& name)
{
    const auto fill = [](std::string& text, std::string& last, const std::string& value)
    {
        if (text.empty())
            text = last = value;
    };
    const DateTime now = Clock::GetUtcNow();
    if (_creationTimestamp.empty())
    {
        _creationTimestamp = TimeSync::FormatTime(now);
        _abTestInfo = {"", ""};
    }
    _eventDataType = GetEventDataTypeFromChild();
    if (_eventID.empty())
        _eventID = name;
    fill(_startTimeUTC, _lastStartTime, TimeSync::FormatTime(now));
    fill(_endTimeUTC, _lastEndTime, TimeSync::FormatTime(now + TimeSpan::FromDays(1)));
    fill(_repeatCooldown, _lastRepeatCooldown, EventDates::ToText(TimeSpan::FromDays(1)));
}

// The schedule

// Runs are counted from 0. Between two of them the one that comes counts as current.
struct BaseEventDataScriptableObject::Schedule
{
    DateTime Start;
    DateTime End;
    TimeSpan Period; // from one start to the next
    int Repeats = 0;
    DateTime Now = EventDates::Now();

    std::int64_t GetElapsedRuns() const
    {
        const std::int64_t elapsed = (Now - Start).Ticks;
        if (Period.Ticks <= 0)
            return 0;
        return elapsed / Period.Ticks - (elapsed % Period.Ticks < 0);
    }
    bool IsWithinRun() const
    {
        return Period.Ticks > 0 && Now >= Start && (Now - Start).Ticks % Period.Ticks <= (End - Start).Ticks;
    }
    bool HasRun(std::int64_t run) const { return Repeats < 0 || run <= Repeats; }
    bool IsRunning() const
    {
        return (Start <= Now && Now <= End) || (Repeats != 0 && IsWithinRun() && HasRun(GetElapsedRuns()));
    }
    bool IsPending() const { return Start > Now || (Repeats != 0 && !IsWithinRun() && HasRun(GetElapsedRuns() + 1)); }
    TimeSpan GetOffset() const // of the current run from the first
    {
        const std::int64_t elapsed = GetElapsedRuns();
        if (elapsed <= 0 && IsRunning())
            return {};
        std::int64_t run = elapsed;
        if (!HasRun(elapsed))
            run = Repeats;
        else if (!IsRunning() && HasRun(elapsed + 1))
            run = elapsed + 1;
        return {std::max<std::int64_t>(run, 0) * Period.Ticks};
    }
};

bool BaseEventDataScriptableObject::HasValidSchedule() const
{
    const auto start = EventDates::FromConfigured(_startTimeUTC);
    const auto end = EventDates::FromConfigured(_endTimeUTC);
    return start && end && *start < *end && EventDates::SpanFromText(_repeatCooldown);
}

DateTime BaseEventDataScriptableObject::GetStartTimeFormatted() const
{
    return EventDates::FromConfigured(_startTimeUTC).value();
}

DateTime BaseEventDataScriptableObject::GetEndTimeFormatted() const
{
    return EventDates::FromConfigured(_endTimeUTC).value();
}

TimeSpan BaseEventDataScriptableObject::GetRepeatCooldownFormatted() const
{
    return EventDates::SpanFromText(_repeatCooldown).value();
}

BaseEventDataScriptableObject::Schedule BaseEventDataScriptableObject::GetSchedule() const
{
    const DateTime start = GetStartTimeFormatted();
    const DateTime end = GetEndTimeFormatted();
    return {start, end, end - start + GetRepeatCooldownFormatted(), _repeatAmount};
}

bool BaseEventDataScriptableObject::IsEventRunning() const
{
    return GetSchedule().IsRunning();
}

bool BaseEventDataScriptableObject::IsEventPending() const
{
    return GetSchedule().IsPending();
}

DateTime BaseEventDataScriptableObject::GetCurrentStartTime() const
{
    const Schedule schedule = GetSchedule();
    return schedule.Start + schedule.GetOffset();
}

DateTime BaseEventDataScriptableObject::GetCurrentEndTime() const
{
    const Schedule schedule = GetSchedule();
    return schedule.End + schedule.GetOffset();
}

std::string BaseEventDataScriptableObject::GetCurrentStartTimeString() const
{
    return EventDates::ToStored(GetCurrentStartTime());
}

std::string BaseEventDataScriptableObject::GetCurrentEndTimeString() const
{
    return EventDates::ToStored(GetCurrentEndTime());
}

// Checks

std::string BaseEventDataScriptableObject::GetFault() const
{
    if (_eventID.empty())
        return "it has no id";
    if (!HasValidSchedule())
        return "its times can't be read";
    if (BaseEventSteps().Count() == 0)
        return "it has no steps";
    for (const BaseEventStepData& step : BaseEventSteps())
        for (const EventRewardParameter& reward : step.StepRewards())
            if (!reward.CanBePaid())
                return "it has a reward that can't be paid";
    return "";
}

int BaseEventDataScriptableObject::CountStepsKeptBy(const BaseEventDataScriptableObject& changed) const
{
    const int most = std::min(BaseEventSteps().Count(), changed.BaseEventSteps().Count());
    int kept = 0;
    while (kept < most && DescribeStep(kept) == changed.DescribeStep(kept))
        ++kept;
    return kept;
}

// Under a name that the studio has made up, something else of the player's may stand: his coins, his orders. A damaged
// record is still one.
bool BaseEventDataScriptableObject::HasStoredProgress() const
{
    return Preferences::GetText(_eventID).find("\"StartTimeUTC\"") != std::string::npos;
}

bool BaseEventDataScriptableObject::RemoteConfigIsValid(EventRules& rules) const
{
    if (!_eventTitleText.Entry.empty())
        rules.NeedText("/_eventTitleText", _eventTitleText.Table, _eventTitleText.Entry);
    for (int step = 0; step < BaseEventSteps().Count(); ++step)
        rules.NeedRewards(fmt::format("/_eventSteps/{}/_stepRewards", step), BaseEventSteps()[step].StepRewards());
    return rules.AllHold();
}

std::string BaseEventDataScriptableObject::Validate()
{
    std::vector<std::string> faults;
    const auto reset = [&](std::string& text, const std::string& last, const char* fault)
    {
        text = last;
        faults.emplace_back(fault);
    };
    const auto start = EventDates::FromConfigured(_startTimeUTC);
    const auto end = EventDates::FromConfigured(_endTimeUTC);
    if (!start)
        reset(_startTimeUTC, _lastStartTime, "The start time was invalid and has been reset to a previous value.");
    if (!end)
        reset(_endTimeUTC, _lastEndTime, "The end time was invalid and has been reset to a previous value.");
    if (start && end && *end <= *start)
    {
        _startTimeUTC = _lastStartTime;
        reset(_endTimeUTC, _lastEndTime,
              *end < *start ? "The end time was before the start time, both times have been reset to a previous value."
                            : "The start and end times were the same, both times have been reset to a previous value.");
    }
    _lastStartTime = _startTimeUTC;
    _lastEndTime = _endTimeUTC;

    const auto cooldown = EventDates::SpanFromText(_repeatCooldown);
    if (!cooldown || EventDates::ToText(*cooldown) != _repeatCooldown)
        reset(_repeatCooldown, _lastRepeatCooldown,
              "The repeat timespan was invalid and has been reset to a previous value.");
    _lastRepeatCooldown = _repeatCooldown;

    if (_eventIconKey.empty())
        faults.emplace_back("An event icon is required, but none was provided!");
    if (_eventDialogKey.empty())
        faults.emplace_back("An event dialog is required, but none was provided!");
    if (const std::string childFaults = ValidateChildItems(); !childFaults.empty())
        faults.push_back(childFaults);
    return faults.empty() ? DescribeSchedule() : fmt::format("{}", fmt::join(faults, "\n"));
}

std::string BaseEventDataScriptableObject::DescribeSchedule() const
{
    if (!HasValidSchedule())
        return "The event \"" + _eventID + "\" has no times that can be read.";
    const auto describe = [&](const std::string& zone, const char* startLabel, auto toZone, auto format)
    {
        static constexpr const char* Days[] = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                               "Thursday", "Friday", "Saturday"};
        const DateTime start = toZone(GetCurrentStartTime());
        return fmt::format("\n\n{} Stats:\nCurrent time: {}\n{}: {}\nCurrent end time: {}\n"
                           "Current starting day of week: {}",
                           zone, format(toZone(Clock::GetUtcNow())), startLabel, format(start),
                           format(toZone(GetCurrentEndTime())), Days[start.GetParts().WeekDay]);
    };
    const auto getLocal = [](DateTime time)
    {
        const auto seconds = static_cast<std::time_t>(time.ToUnixSeconds());
        std::tm local{};
        localtime_r(&seconds, &local);
        return local;
    };
    const auto toLocal = [&](DateTime time)
    { return time + TimeSpan::FromSeconds(static_cast<double>(getLocal(time).tm_gmtoff)); };
    const auto formatLocal = [](DateTime time)
    {
        const std::string text = TimeSync::FormatTime(time); // the day stands first there
        return text.substr(3, 3) + text.substr(0, 3) + text.substr(6);
    };
    return "The event \"" + _eventID + "\" is valid!" +
           describe(
               "UTC", "Current start time", [](DateTime time) { return time; }, &TimeSync::FormatTime) +
           describe(getLocal(Clock::GetUtcNow()).tm_zone, "Current start", toLocal, formatLocal) +
           "\n\nDuration: " + EventDates::ToText(GetCurrentEndTime() - GetCurrentStartTime()) +
           (IsEventRunning() ? "\nThis event is currently running." : "\nThis event is not currently running.");
}
}
