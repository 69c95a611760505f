#pragma once

#include "EventLists.h"
#include "EventUpdateState.h"

namespace Common
{
class EventMenuInput;
struct EventRunCountSaveData;

// Starts queued events, each with its dialog when the popups come to it.
class EventStarts
{
public:
    EventStarts(EventLists& lists, EventRunCountSaveData& runCounts, EventMenuInput& menuInput)
        : _lists(lists), _runCounts(runCounts), _menuInput(menuInput)
    {
    }

    EventUpdateState StartQueuedEvents(); // a stage; it answers the next

private:
    EventLists& _lists;
    EventRunCountSaveData& _runCounts;
    EventMenuInput& _menuInput;

    EventUpdateState StartOne(const EventOrganizer& organizer, EventUpdateState next);
    void MoveToRunning(const EventOrganizer& organizer);
};
}
