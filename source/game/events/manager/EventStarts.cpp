/*
 * Takes events from the queue to the running list, as one stage that is called again until it
 * names another. Each queued organizer is either moved, asked to start, or left for a later call,
 * and StartOne hands the choice of the next stage on from one to the other. Progress that waits to
 * be shown goes before any start.
 */
#include "EventStarts.h"

#include "EventRunCountSaveData.h"

#include "game/common/time/TimeSync.h"
#include "game/common/ui/pages/MainMenuInputController.h"
#include "game/menu/popups/PopupManager.h"
#include "game/events/BaseEventOrganizer.h"

namespace Common
{
EventUpdateState EventStarts::StartQueuedEvents()
{
    PopupManager* popups = PopupManager::Instance;
    const bool isTimeKnown = !TimeSync::Instance || TimeSync::Instance->DidSyncTime();
    if (isTimeKnown && !_lists.Queued.empty())
    {
        if (_lists.HasProgressToShow())
            return EventUpdateState::UpdateRunningEvents;
        EventUpdateState next = EventUpdateState::StartQueuedEvents;
        // A copy, because MoveToRunning erases from the queue during the loop. An organizer that
        // returns the stage it was given keeps an earlier choice, such as CheckExpiredEvents;
        // otherwise the later one wins.
        const EventOrganizers queued = _lists.Queued;
        for (auto organizer = queued.rbegin(); organizer != queued.rend(); ++organizer)
            next = StartOne(*organizer, next);
        if (!_lists.Queued.empty() && popups && !popups->HasHitCutoffIndex())
        {
            popups->DoneAddingEventPopups();
            return next;
        }
    }
    _lists.Sort();
    if (popups)
        popups->DoneAddingEventPopups();
    return EventUpdateState::UpdateRunningEvents;
}

EventUpdateState EventStarts::StartOne(const EventOrganizer& organizer, EventUpdateState next)
{
    const MainMenuInputController* menu = MainMenuInputController::Instance;
    if (organizer->HasProgressToUpdate())
    {
        MoveToRunning(organizer);
        return EventUpdateState::UpdateRunningEvents;
    }
    if (organizer->CurrentState() == BaseEventOrganizer::EventState::Running)
    {
        // Until its dialog is closed and the menu is on the home page, a started event stays
        // queued and is looked at again in a later call.
        if (!organizer->DialogIsOpen() && (!menu || menu->IsMainMenuOnHomePage()))
            MoveToRunning(organizer);
        return next;
    }
    // Its time ran out while it was queued, so the check for expired events comes next instead of
    // a start.
    if (!organizer->IsRunning())
        return EventUpdateState::CheckExpiredEvents;
    organizer->StartQueuedEvent();
    return next;
}

void EventStarts::MoveToRunning(const EventOrganizer& organizer)
{
    _lists.Running.push_back(organizer);
    if (!organizer->IsStarted()) // otherwise it was counted when it started
        _runCounts.AddRun(organizer->EventID());
    std::erase(_lists.Queued, organizer);
}
}
