#pragma once

#include "EventLists.h"
#include "EventUpdateState.h"

namespace Common
{
struct EventRunCountSaveData;

// Starts queued events, each with its dialog when the popups come to it.
class EventStarts
{
public:
    EventStarts(EventLists& lists, EventRunCountSaveData& runCounts) : _lists(lists), _runCounts(runCounts) {}

    EventUpdateState StartQueuedEvents(); // a stage; it answers the next

private:
    EventLists& _lists;
    EventRunCountSaveData& _runCounts;

    EventUpdateState StartOne(const EventOrganizer& organizer, EventUpdateState next);
    void MoveToRunning(const EventOrganizer& organizer);
};
}
