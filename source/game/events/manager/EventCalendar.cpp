/*
 * Moves events between the lists in _lists as they are completed, become due or run out of time.
 * Each stage does one pass and answers which stage comes next: completed, then pending, then
 * expired, and from there either the ending of expired events or the start of queued ones. Ending
 * takes several passes, since each one pushes an event only one step further through its states.
 * An ended event leaves the lists and its next run may take its place.
 */
#include "EventCalendar.h"

#include "EventDialogFactory.h"
#include "EventPurchases.h"

#include "game/common/progression/NewLivesTimerManager.h"
#include "game/events/BaseEventOrganizer.h"

#include <algorithm>

namespace Common
{
namespace
{
using State = BaseEventOrganizer::EventState;

// One that goes on without a start.
void ShowIconOf(BaseEventOrganizer& organizer)
{
    // Pending, queued or expired ones get no icon here.
    if (organizer.CurrentState() != State::Running)
        return;
    organizer.PopulateEvent();
    if (EventDialogFactory::Instance)
        EventDialogFactory::Instance->OrderIcons();
    if (NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->UpdateState(); // its pass may bring more of them
}

// Takes one step for the present state and returns, so an event needs several calls to get from
// ExpiringIcons to Ended.
void LeadToItsEnd(BaseEventOrganizer& organizer)
{
    switch (organizer.CurrentState())
    {
    // An event with a leaderboard offers its results in this call, and may stay in this state
    // until it can.
    case State::ExpiringIcons: return organizer.IconUpdateDone();
    case State::PresentingRewards: return organizer.UpdateRunningEvent();
    case State::DoneUpdating:
    case State::SetToComplete: organizer.ExpireEvent(); return organizer.EndEvent();
    case State::Expired: return organizer.UpdateExpiredEventIcons();
    case State::WaitingToEnd: return organizer.ForceEndEvent();
    // The other states, such as an open dialog or rewards being accepted, wait for something else
    // to move them on.
    default: return;
    }
}
}

EventUpdateState EventCalendar::EndCompletedEvents()
{
    // Only Running loses the event. It stays in Completed, where CheckExpiredEvents finds it when
    // its time is over.
    for (const EventOrganizer& organizer : _lists.Completed)
        if (organizer->CurrentState() == State::SetToComplete)
        {
            std::erase(_lists.Running, organizer);
            organizer->CompleteEvent();
        }
    return EventUpdateState::CheckPendingEvents;
}

EventUpdateState EventCalendar::CheckPendingEvents(int levelsCompleted)
{
    // Runs over all pending events before any is queued, so those that leave the list below have
    // been paid too.
    for (const EventOrganizer& organizer : _lists.Pending) // it may have begun before it asked for more levels
    {
        organizer->PayWhatIsLeft();
        organizer->UpdateRunningEvent(); // shows what was bought in it and is paid only now
    }
    std::erase_if(_lists.Pending,
                  [&](const auto& organizer)
                  {
                      // Enough levels alone don't suffice: an event that waits for another one
                      // stays pending and is asked again on the next pass.
                      if (!organizer->CanQueueFromPending(levelsCompleted) || organizer->IsWaitingForOther())
                          return false;
                      organizer->QueuePendingEvent();
                      _lists.Queued.push_back(organizer);
                      return true;
                  });
    return EventUpdateState::CheckExpiredEvents;
}

// The time server may answer while the menu is shown, and put back a clock that was ahead. What seemed to run lies ahead
// then, and what seemed over goes on.
void EventCalendar::CheckTime(int levelsCompleted)
{
    // The events are gathered first and moved afterwards, because FileAgain changes the lists that
    // are searched here.
    EventOrganizers misplaced;
    const auto find = [&](const EventOrganizers& organizers, auto isMisplaced)
    {
        std::ranges::copy_if(organizers, std::back_inserter(misplaced),
                             [&](const auto& one) {
                                 // An event whose dialog is open, or whose rewards are just being
                                 // accepted, isn't moved under the player's hands. A later pass
                                 // finds it again.
                                 return isMisplaced(*one) && !one->DialogIsOpen() &&
                                        one->CurrentState() != State::AcceptingRewards;
                             });
    };
    // With a device clock at 13:00, an event that starts at 12:00 seems begun. Once the clock is
    // put right to 11:00, it lies ahead and has to leave these lists.
    for (const EventOrganizers* begun : {&_lists.Running, &_lists.Queued, &_lists.Completed})
        find(*begun, [](const BaseEventOrganizer& one) { return one.IsAheadOfTime(); });
    // The opposite case: only events the player had started go on.
    for (const EventOrganizers* over : {&_lists.Expired, &_lists.Inactive})
        find(*over, [](const BaseEventOrganizer& one) { return one.IsStarted() && one.IsRunning(); });
    for (const EventOrganizer& organizer : misplaced)
    {
        organizer->CheckTime();
        organizer->ForceLockedEventToPending(levelsCompleted);
        _lists.FileAgain(organizer);
        ShowIconOf(*organizer);
    }
}

EventUpdateState EventCalendar::CheckExpiredEvents(int levelsCompleted)
{
    // Comes first, so that an event misjudged by a wrong clock is back in its place before the
    // lists below are cleared of what is over.
    CheckTime(levelsCompleted);
    // An open dialog puts off the end until a pass after it has closed.
    const auto isNoLongerRunning = [](const BaseEventOrganizer& organizer)
    { return !organizer.IsRunning() && !organizer.DialogIsOpen(); };
    Expire(_lists.Running, isNoLongerRunning);
    Expire(_lists.Completed, isNoLongerRunning);
    // Dormant events that were still queued just vanish, with no ExpireEvent and no ending. This
    // must stay before the next step, which would file them as expired.
    std::erase_if(_lists.Queued, [](const auto& organizer)
                  { return organizer->BaseEventData().IsDormant() && organizer->IsPastEndTime(); });
    Expire(_lists.Queued,
           [](const BaseEventOrganizer& organizer) { return organizer.IsPastEndTime() && !organizer.DialogIsOpen(); });
    Expire(_lists.Pending, [](const BaseEventOrganizer& organizer) { return organizer.IsPastEndTime(); });
    // Sorted after all four lists have added theirs, since EndExpiredEvents works from the front
    // and may stop before the end.
    _lists.SortExpired();
    return _lists.Expired.empty() ? EventUpdateState::StartQueuedEvents : EventUpdateState::EndExpiredEvents;
}

template <class Condition>
void EventCalendar::Expire(EventOrganizers& organizers, Condition isOver)
{
    // The condition also does the moving, which works because erase_if asks it exactly once for
    // each element.
    std::erase_if(organizers,
                  [&](const auto& organizer)
                  {
                      if (!isOver(*organizer))
                          return false;
                      organizer->ExpireEvent();
                      _lists.Expired.push_back(organizer);
                      return true;
                  });
}

// One that ends by itself has the frame to itself, and the others behind it wait until it has ended.
EventUpdateState EventCalendar::EndExpiredEvents(int levelsCompleted)
{
    EventOrganizers ended;
    bool hasReachedEnd = true;
    // Goes over a copy, so the list may change while an organizer is led on.
    for (const EventOrganizer& organizer : EventOrganizers(_lists.Expired))
    {
        organizer->QueueRewardPopup();
        // An event that becomes Ended in this pass is only taken out in the next one, when this
        // test sees it.
        if (organizer->CurrentState() == State::Ended)
            ended.push_back(organizer);
        else
            LeadToItsEnd(*organizer);
        // Say the first of three ends by itself: the loop stops there, the other two aren't
        // touched, and the answer below is to come back to this stage. That also holds in the pass
        // that removes it, as long as others remain.
        if (organizer->FinishesEndingAutomatically())
        {
            hasReachedEnd = false;
            break;
        }
    }
    for (const EventOrganizer& organizer : ended)
    {
        std::erase(_lists.Expired, organizer);
        if (const EventOrganizer next = _lists.StartNextRun(organizer->GetEventData(), levelsCompleted))
        {
            _purchases.TryAgain(); // it may take what the last run could not
            ShowIconOf(*next);
        }
    }
    // Queued events start once every expired one has had its step in this pass, even if some of
    // them haven't ended yet.
    return hasReachedEnd || _lists.Expired.empty() ? EventUpdateState::StartQueuedEvents
                                                   : EventUpdateState::EndExpiredEvents;
}
}
