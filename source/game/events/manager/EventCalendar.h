#pragma once

#include "EventLists.h"
#include "EventUpdateState.h"

namespace Common
{
class EventPurchases;

// Moves events on as time passes: waiting ones are queued, completed and past ones end, and their next run begins. Its
// operations are stages; each answers the next.
class EventCalendar
{
public:
    EventCalendar(EventLists& lists, EventPurchases& purchases) : _lists(lists), _purchases(purchases) {}

    EventUpdateState EndCompletedEvents();
    EventUpdateState CheckPendingEvents(int levelsCompleted);
    EventUpdateState CheckExpiredEvents(int levelsCompleted);
    EventUpdateState EndExpiredEvents(int levelsCompleted);

private:
    EventLists& _lists;
    EventPurchases& _purchases;

    void CheckTime(int levelsCompleted);
    template <class Condition>
    void Expire(EventOrganizers& organizers, Condition isOver);
};
}
