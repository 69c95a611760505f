#include "WatchAdsEventOrganizer.h"

#include "engine/core/Log.h"
#include "game/events/EventDates.h"
#include "game/events/EventKinds.h"
#include "game/events/icons/BaseEventIcon.h"
#include "game/events/manager/EventManager.h"

#include <algorithm>

namespace Common
{
namespace
{
AT_START(EventKinds::Add<WatchAdsEventDataScriptableObject, WatchAdsEventOrganizer>());
}

TimeSpan WatchAdsEventDataScriptableObject::GetAdWatchCooldownFormatted() const
{
    return EventDates::SpanFromText(_adWatchCooldown)
        .value_or(EventDates::SpanFromText(_lastAdWatchCooldown).value_or(TimeSpan::FromSeconds(15 * 60)));
}

std::string WatchAdsEventDataScriptableObject::GetFault() const
{
    const bool areReachable =
        std::ranges::all_of(_eventSteps, [](const CollectionEventStepData& step) { return step.StepGoal() > 0; });
    return areReachable ? BaseEventDataScriptableObject::GetFault() : "it has a step without a goal";
}

std::string WatchAdsEventDataScriptableObject::ValidateChildItems() const
{
    std::string faults;
    if (const auto cooldown = EventDates::SpanFromText(_adWatchCooldown);
        !cooldown || EventDates::ToText(*cooldown) != _adWatchCooldown)
        faults = "The ad watch cooldown timespan was invalid and has been reset to a previous value.";
    const std::string ofSteps = BaseEventStepData::ValidateAll(BaseEventSteps());
    const bool needsBreak = !faults.empty() && !ofSteps.starts_with('\n') && !ofSteps.empty();
    return faults + (needsBreak ? "\n" : "") + ofSteps;
}

void WatchAdsEventSaveData::SetAdCooldownEndTime(TimeSpan fromNow)
{
    AdCooldownEndTimeUTC = EventDates::ToStored(EventDates::Now() + fromNow);
}

DateTime WatchAdsEventSaveData::GetAdCooldownEndTime() const
{
    return EventDates::FromStored(AdCooldownEndTimeUTC).value_or(DateTime{});
}

bool WatchAdsEventOrganizer::OpensDialogAutomaticallyAtStart() const
{
    return _eventData->RepeatOpensDialogAutomaticallyAtStart() || !EventManager::Instance ||
           EventManager::Instance->GetRunCount(EventID()) <= 0;
}

bool WatchAdsEventOrganizer::ShouldShowStartingDialog() const
{
    return _eventInstance->TypedEventProgress().EventGoalProgress.front().StepGoal <= 0;
}

bool WatchAdsEventOrganizer::IsStepCompleted(int stepIndex) const
{
    return _eventInstance->GetLadder(*_eventData).Steps.at(static_cast<std::size_t>(stepIndex)).IsFull();
}

void WatchAdsEventOrganizer::PopulateEvent()
{
    EventOrganizerOf::PopulateEvent();
    if (IsExpired() && Icon())
        Icon()->DisableButton();
}

bool WatchAdsEventOrganizer::UpdateEventProgress_Manual()
{
    Log::Info("[WatchAdsEventOrganizer] Update Progress (Manual) Running Event: {}", EventID());
    StepLadder ladder = _eventInstance->GetLadder(*_eventData);
    const bool hasReachedStep = ladder.Pour(1).ReachedStep;
    _eventInstance->SetLadder(ladder);
    _eventInstance->TypedEventProgress().SetAdCooldownEndTime(_eventData->GetAdWatchCooldownFormatted());
    _eventInstance->Save();
    _hasProgressToUpdate = true;
    return hasReachedStep;
}

void WatchAdsEventOrganizer::CollectRewards()
{
    Log::Info("<color=cyan>[WatchAdsEventOrganizer]</color> Collect Rewards: {}", EventID());
    _currentState = EventState::PresentingRewards;
    _hasProgressToUpdate = true;
}
}
