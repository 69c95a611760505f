#include "BaseEvent.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "game/events/manager/EventManager.h"
#include "game/events/rewards/CustomRewardsHandler.h"

namespace Common
{
bool BaseEvent::IsFirstRun() const
{
    return !EventManager::Instance || EventManager::Instance->GetRunCount(_eventID) <= 0;
}

void BaseEvent::Load(const BaseEventDataScriptableObject& eventData)
{
    _eventID = eventData.EventID();
    LoadInternal(eventData);
    FitTo(eventData);
}

void BaseEvent::LoadInternal(const BaseEventDataScriptableObject& eventData)
{
    const std::string stored = Preferences::GetText(_eventID);
    if (stored.empty())
        return BeginAnew(eventData);
    const Legible legible = GetLegible(stored);
    if (legible != Legible::Whole)
    {
        KeepOriginal(_eventID, stored);
        Preferences::SetInteger(GetDamagedKey(_eventID), 1);
    }
    if (!Read(stored))
    {
        Log::Error("The progress of the event {} can't be read; it begins anew", _eventID);
        Preferences::Delete(_eventID);
        return BeginAnew(eventData);
    }
    if (legible == Legible::Partly)
    {
        Log::Error("Some of the progress of the event {} can't be read", _eventID);
        Save();
    }
    OnRead();
}

void BaseEvent::BeginAnew(const BaseEventDataScriptableObject& eventData)
{
    std::vector<EventRun> others = std::exchange(BaseEventProgress().OtherRuns, {});
    Clear();
    BaseEventProgress().OtherRuns = std::move(others);
    BaseEventProgress().CreateSaveData(eventData.GetCurrentStartTimeString(), eventData.GetCurrentEndTimeString(),
                                       eventData.BaseEventSteps().Count());
    if (CustomRewardsHandler* custom = EventManager::GetCustomRewards())
        custom->RemoveIdlePayout(_eventID);
}

void BaseEvent::BeginPresentRun(const BaseEventDataScriptableObject& eventData)
{
    BaseEventSaveData& progress = BaseEventProgress();
    if (progress.Started)
        return BeginAnew(eventData);
    progress.StartTimeUTC = eventData.GetCurrentStartTimeString();
    progress.EndTimeUTC = eventData.GetCurrentEndTimeString();
}

bool BaseEvent::WasLastRun(const BaseEventDataScriptableObject& eventData)
{
    return BaseEventProgress().HasEnded && BaseEventProgress().StartTimeUTC == eventData.GetCurrentStartTimeString();
}

std::string BaseEvent::GetRun()
{
    std::vector<EventRun> others = std::exchange(BaseEventProgress().OtherRuns, {});
    std::string run = ToJson();
    BaseEventProgress().OtherRuns = std::move(others);
    return run;
}

void BaseEvent::TakeUp(const std::string& run)
{
    std::vector<EventRun> others = BaseEventProgress().OtherRuns;
    if (!Read(run))
        return;
    BaseEventProgress().OtherRuns = std::move(others);
    OnRead();
}

void BaseEvent::FitTo(const BaseEventDataScriptableObject& eventData)
{
    BaseEventSaveData& progress = BaseEventProgress();
    bool hasChanged = false;
    const auto repair = [&](std::string& date, const std::string& replacement, const char* name)
    {
        const auto repaired = BaseEventSaveData::TryFixEventDateTimes(date, replacement);
        if (!repaired)
            return;
        date = *repaired;
        Log::Warning("{}: Updated {}: {}", _eventID, name, date);
        hasChanged = true;
    };
    repair(progress.StartTimeUTC, eventData.GetCurrentStartTimeString(), "StartTimeUTC");
    repair(progress.EndTimeUTC, eventData.GetCurrentEndTimeString(), "EndTimeUTC");
    progress.CreateSaveDataInternal(eventData.BaseEventSteps().Count());
    if (progress.Started)
        RecalculateProgressForOverride(eventData);
    if (progress.Started || hasChanged)
        Save();
}

void BaseEvent::Save()
{
    Preferences::SetText(_eventID, ToJson());
}

void BaseEvent::Reload()
{
    if (Read(Preferences::GetText(_eventID)))
        OnRead();
}

void BaseEvent::Delete()
{
    if (Preferences::Has(_eventID))
        Preferences::Delete(_eventID);
}
}
