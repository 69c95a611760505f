/*
 * Lets running events show their progress in groups of one priority, spread over many calls of one
 * stage. TakeNextGroup fills the group, LetShow decides whether its front organizer is done or
 * holds up the rest, and Finish notes completed events for the stage that ends them. Once nothing
 * is left to show, the turns start over, dormant events leave the lists and
 * PostUpdateRunningEvents follows.
 */
#include "EventTurns.h"

#include "engine/world/Clock.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/icons/X2MultiplierTimer.h"

#include <algorithm>

namespace Common
{
namespace
{
void WindUpDormant(EventOrganizers& organizers)
{
    std::erase_if(organizers,
                  [](const auto& organizer)
                  {
                      // An organizer is told of its change right before it leaves the list, so it
                      // hears of it once per list.
                      const bool isDormant = organizer->BaseEventData().IsDormant();
                      if (isDormant)
                          organizer->SetFromActiveToDormant();
                      return isDormant;
                  });
}

bool HasRewardsToPresent(const EventOrganizer& organizer) // by itself, in a dialog
{
    return organizer->HasRewardsToClaim() && organizer->BaseEventInstance().AutomaticallyGiveRewards();
}

// Some gifts only take their time, and the menu may be open when it is over.
bool HasBecomeDue(const EventOrganizer& organizer)
{
    return organizer->CurrentState() == BaseEventOrganizer::EventState::Running && !organizer->DialogIsOpen() &&
           HasRewardsToPresent(organizer);
}
}

bool EventTurns::Pause::IsOver()
{
    // A pause of 0.25 seconds first asked about at 10 ends at 10.25. It then stays over until
    // Reset, so whoever uses it must reset it for the next wait.
    if (!_end)
        _end = Clock::GetTime() + _seconds;
    return Clock::GetTime() >= *_end;
}

void EventTurns::BeginVisit()
{
    StartOver();
    _hasPauses = true;
}

void EventTurns::StartOver()
{
    _priority.reset();
    _group.clear();
    _betweenGroups.Reset();
    _insideGroup.Reset();
}

bool EventTurns::HasGiftsToShow() const
{
    const auto hasGifts = [](const EventOrganizer& organizer)
    { return organizer->IsRewardWaiting() || (organizer->HasProgressToUpdate() && HasRewardsToPresent(organizer)); };
    return !IsPaused && AreIconsOnscreen &&
           (std::ranges::any_of(_lists.Running, hasGifts) || std::ranges::any_of(_lists.Expired, hasGifts));
}

EventUpdateState EventTurns::UpdateRunningEvents()
{
    if (!_lists.HasProgressToShow())
    {
        StartOver();
        // The pauses last until everything has been shown once; after that, new progress is shown
        // without them until the next visit.
        _hasPauses = false;
        WindUpDormant(_lists.Queued);
        WindUpDormant(_lists.Running);
        return EventUpdateState::PostUpdateRunningEvents;
    }
    // The wait comes before the first group too, and goes on between later groups because the
    // pause is reset after each.
    if (_hasPauses && !_betweenGroups.IsOver())
        return EventUpdateState::UpdateRunningEvents;
    if (_group.empty())
        TakeNextGroup();
    while (!_group.empty())
    {
        // A copy, since the entry is erased from the group below. Several organizers can have
        // their turn in one call, but the first that must be waited for ends it, and the group is
        // kept for the next call.
        const EventOrganizer organizer = _group.front();
        if (!LetShow(organizer))
            return EventUpdateState::UpdateRunningEvents;
        std::erase(_group, organizer);
    }
    _betweenGroups.Reset();
    return EventUpdateState::UpdateRunningEvents;
}

// After the last one the first follows again.
void EventTurns::TakeNextGroup()
{
    // With priorities 1, 3 and 5, upper_bound of 3 gives 5, even if 3 has left the set meanwhile.
    // After 5 there is none, so the priority is emptied, the group stays empty, and the next call
    // that takes a group begins at 1.
    const auto next = _priority ? _lists.Priorities.upper_bound(*_priority) : _lists.Priorities.begin();
    _priority.reset();
    if (next == _lists.Priorities.end())
        return;
    _priority = *next;
    std::ranges::copy_if(_lists.Running, std::back_inserter(_group),
                         [&](const auto& organizer)
                         { return organizer->BaseEventData().PriorityOrder() == *_priority; });
}

// False while the others have to wait for it.
bool EventTurns::LetShow(const EventOrganizer& organizer)
{
    // The group was copied earlier, so an organizer in it may have left the running list since; it
    // must not hold up the others.
    const bool isRunning = std::ranges::find(_lists.Running, organizer) != _lists.Running.end();
    if (!isRunning || !organizer->HasProgressToUpdate())
        return true;
    if (IsPaused || !AreIconsOnscreen)
        return false;
    organizer->QueueRewardPopup();
    organizer->UpdateRunningEvent();
    if (!organizer->UpdatesDone() || organizer->DialogIsOpen())
        return PassOver(*organizer);
    Finish(organizer);
    return true;
}

bool EventTurns::PassOver(const BaseEventOrganizer& organizer)
{
    // Only during a visit's pauses, and only for rewards the player claims himself, does the group
    // go on after 0.2 seconds. In the other cases it waits until the organizer is done.
    if (!_hasPauses || organizer.BaseEventInstance().AutomaticallyGiveRewards() || !_insideGroup.IsOver())
        return false;
    _insideGroup.Reset();
    return true;
}

void EventTurns::Finish(const EventOrganizer& organizer)
{
    if (X2MultiplierTimer::Instance)
    {
        X2MultiplierTimer::Instance->UpdateEndTime();
        X2MultiplierTimer::Instance->StartTimer();
    }
    organizer->OnUpdateComplete();
    // An organizer can finish more than once before the list is emptied, and must stand in it only
    // once.
    if (organizer->CurrentState() == BaseEventOrganizer::EventState::SetToComplete &&
        std::ranges::find(_lists.Completed, organizer) == _lists.Completed.end())
        _lists.Completed.push_back(organizer);
}

EventUpdateState EventTurns::PostUpdateRunningEvents()
{
    // A reward that became due without any progress is pushed into a new update here, so that the
    // turns pick it up.
    for (const EventOrganizer& organizer : _lists.Running)
        if (organizer->CurrentState() == BaseEventOrganizer::EventState::RunningPostUpdateTask)
            organizer->RunPostUpdateTask();
        else if (HasBecomeDue(organizer))
            organizer->ForceProgressUpdate();
    return _lists.Completed.empty() ? EventUpdateState::CheckPendingEvents : EventUpdateState::EndCompletedEvents;
}
}
