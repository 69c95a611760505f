/*
 * Keeps the player's events in lists by state and finds them again. Load reloads the organizer of
 * an event that is already here or makes a new one, and File picks the list from its current
 * state. Code that may alter a state should do so through Change, which moves the organizer when
 * the state differs. Load sorts at its end, but Change and StartNextRun only append, so a caller
 * that relies on the order has to sort again.
 */
#include "EventLists.h"

#include "EventManagerTag.h"

#include "engine/core/Log.h"
#include "game/events/EventKinds.h"

#include <algorithm>

namespace Common
{
namespace
{
using State = BaseEventOrganizer::EventState;

// FileAgain and GetAll go by this table. A list that is missing here would keep organizers that
// have moved on, and DeleteAll wouldn't clean those in it.
constexpr EventOrganizers EventLists::*AllLists[] = {
    &EventLists::Queued,    &EventLists::Running,  &EventLists::Expired, &EventLists::Pending,
    &EventLists::Completed, &EventLists::Inactive, &EventLists::Deleting};

// The lists are searched in the order given, so with several matches that order decides. Gives
// null without a match.
template <class Condition>
EventOrganizer FindFirst(std::initializer_list<const EventOrganizers*> lists, Condition fits)
{
    for (const EventOrganizers* list : lists)
        if (const auto found = std::ranges::find_if(*list, [&](const auto& one) { return fits(*one); });
            found != list->end())
            return *found;
    return nullptr;
}

EventOrganizer Make(const EventData& data, int levelsCompleted)
{
    EventOrganizer organizer = EventKinds::MakeOrganizer(*data);
    organizer->CreateOrganizer(data);
    organizer->ForceLockedEventToPending(levelsCompleted);
    return organizer;
}
}

void EventLists::Load(const EventDatas& events, int levelsCompleted)
{
    for (const EventData& data : events)
    {
        // Before loading, so the priority is kept even for an event that fails to load or gets no
        // organizer.
        Priorities.insert(data->PriorityOrder());
        // Caught for each event, so that one with bad data doesn't keep the rest from loading.
        try
        {
            LoadOne(data, levelsCompleted);
        }
        catch (const std::exception& error)
        {
            Log::Error("{} The event {} can't be loaded: {}", EventManagerTag, data->EventID(), error.what());
        }
    }
    Sort();
    Log::Info("{} Running: {}", EventManagerTag, Running.size());
    Log::Info("{} Completed: {}", EventManagerTag, Completed.size());
    Log::Info("{} Expired: {}", EventManagerTag, Expired.size());
    Log::Info("{} Queued: {}", EventManagerTag, Queued.size());
    Log::Info("{} Pending: {}", EventManagerTag, Pending.size());
}

void EventLists::LoadOne(const EventData& data, int levelsCompleted)
{
    // A known event is reloaded even when dormant, since this comes before the check below. Change
    // refiles it if the new data puts it into another state.
    if (const EventOrganizer known = FindInAll(data->EventID()))
        return Change(known, levelsCompleted, [&] { known->ReloadOrganizer(data); });
    // One that starts no more is only wound up.
    if (data->IsDormant() && !data->HasStoredProgress())
        return;
    // FindInAll doesn't look among the inactive, so an old organizer of this event may still be
    // there. It has to go before the new one is filed, or the event would be here twice.
    std::erase_if(Inactive, [&](const auto& one) { return one->EventID() == data->EventID(); });
    File(Make(data, levelsCompleted));
}

EventOrganizer EventLists::StartNextRun(const EventData& data, int levelsCompleted)
{
    if (data->IsDormant())
        return nullptr;
    EventOrganizer organizer = Make(data, levelsCompleted);
    // File would put a queued organizer into Pending. In Queued, Find can reach the next run, as
    // it doesn't search Pending.
    if (organizer->CurrentState() == State::Queued)
        Queued.push_back(organizer);
    else
        File(organizer);
    return organizer;
}

// An organizer whose state stays the same keeps its list and its place there. The lock by
// completed levels is applied after the change and before the comparison, so an event it sends to
// pending is moved as well.
void EventLists::Change(const EventOrganizer& organizer, int levelsCompleted, const std::function<void()>& change)
{
    const State before = organizer->CurrentState();
    change();
    organizer->ForceLockedEventToPending(levelsCompleted);
    if (organizer->CurrentState() != before)
        FileAgain(organizer);
}

// Pass a pointer held outside the lists: it keeps the organizer alive while it is in none of them,
// and a reference to a list's own element would change under the erasing.
void EventLists::FileAgain(const EventOrganizer& organizer)
{
    for (const auto list : AllLists)
        std::erase(this->*list, organizer);
    File(organizer);
}

void EventLists::File(const EventOrganizer& organizer)
{
    switch (organizer->CurrentState())
    {
    case State::Pending:
    case State::Queued: return Pending.push_back(organizer);
    case State::Running: return Running.push_back(organizer);
    case State::Expired: return Expired.push_back(organizer);
    case State::Completed: return Completed.push_back(organizer);
    case State::Inactive: return Inactive.push_back(organizer);
    case State::Dormant: return Deleting.push_back(organizer);
    // A state without a case, such as SetToComplete, puts the organizer into no list.
    default: return;
    }
}

// Soonest to end, or for pending ones soonest to start, comes first. The sorts are stable, so
// events with equal times keep their order.
void EventLists::Sort()
{
    SortExpired();
    std::ranges::stable_sort(Running, {}, [](const auto& one) { return one->EndTime(); });
    std::ranges::stable_sort(Queued, {}, [](const auto& one) { return one->EndTime(); });
    std::ranges::stable_sort(Pending, {}, [](const auto& one) { return one->StartTime(); });
}

void EventLists::SortExpired()
{
    // Pairs compare by their first value, then the second, and greater puts true first: (true,
    // true), (true, false), (false, true), (false, false). Events that finish by themselves thus
    // lead, and within each group those that can be rescheduled.
    std::ranges::stable_sort(Expired, std::greater{},
                             [](const auto& one)
                             { return std::pair(one->FinishesEndingAutomatically(), one->CanReschedule()); });
}

void EventLists::DeleteAll()
{
    // GetAll gives a copy, so the loop holds even if cleaning changes the lists. The reset below
    // empties Priorities too.
    for (const EventOrganizer& organizer : GetAll())
        organizer->CleanEvent();
    *this = {};
}

// Questions

EventOrganizer EventLists::Find(const std::string& eventID) const
{
    return FindFirst({&Queued, &Running, &Expired}, [&](const auto& one) { return one.EventID() == eventID; });
}

EventOrganizer EventLists::FindInAll(const std::string& eventID) const
{
    return FindFirst({&Queued, &Running, &Expired, &Completed, &Pending},
                     [&](const auto& one) { return one.EventID() == eventID; });
}

EventOrganizer EventLists::FindByDataKey(const std::string& dataKey) const
{
    EventOrganizer organizer = FindInAll(dataKey);
    // A match by event ID in any of these lists wins over one by second key. An empty key stops
    // here, or it would match an event that has no second key.
    return organizer || dataKey.empty() ? organizer
                                        : FindFirst({&Queued, &Running, &Expired, &Completed, &Pending},
                                                    [&](const auto& one) { return one.GetSecondDataKey() == dataKey; });
}

// Also one that is completed: what was bought late is still owed.
EventOrganizer EventLists::FindByIapID(const std::string& iapID) const
{
    // Completed comes last, so of two events with the same IapID one that is still going is found
    // first.
    return FindFirst({&Queued, &Running, &Expired, &Pending, &Completed}, [&](const auto& one)
                     { return !one.BaseEventData().IsDormant() && one.BaseEventData().IapID() == iapID; });
}

EventOrganizers EventLists::GetAll() const
{
    EventOrganizers all;
    for (const auto list : AllLists)
        std::ranges::copy(this->*list, std::back_inserter(all));
    return all;
}

bool EventLists::HasProgressToShow() const
{
    // An organizer can be in Running and Completed at once. One that is set to complete and
    // already among the completed no longer counts, whatever progress it has; until it is there,
    // it does.
    return std::ranges::any_of(Running,
                               [this](const auto& organizer)
                               {
                                   const bool isDone = organizer->CurrentState() == State::SetToComplete &&
                                                       std::ranges::find(Completed, organizer) != Completed.end();
                                   return organizer->HasProgressToUpdate() && !isDone;
                               });
}

void EventLists::Print() const
{
    std::string text;
    const auto add = [&](const char* name, const EventOrganizers& organizers)
    {
        text += fmt::format("\n{}: [", name);
        for (const auto& organizer : organizers)
            text += organizer->EventID() + ", ";
        text += "]";
    };
    add("Running", Running);
    add("Completed", Completed);
    add("Expired", Expired);
    add("Queued", Queued);
    add("Pending", Pending);
    add("Inactive", Inactive);
    Log::Info("{} All Organizers:{}", EventManagerTag, text);
}
}
