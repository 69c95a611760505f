#pragma once

#include "EventCatalogue.h"

#include <functional>
#include <set>

namespace Common
{
class BaseEventOrganizer;

using EventOrganizer = std::shared_ptr<BaseEventOrganizer>;
using EventOrganizers = std::vector<EventOrganizer>;

// The player's events, each in one list, by its state. An organizer that is in none of them ends. How many levels are
// completed decides which events the player may have.
struct EventLists
{
    EventOrganizers Queued;
    EventOrganizers Running;
    EventOrganizers Expired;
    EventOrganizers Pending;
    EventOrganizers Completed;
    EventOrganizers Inactive;
    EventOrganizers Deleting; // their progress leaves the server
    std::set<int> Priorities; // of all events that were loaded

    // An event that is here already goes on with its new data.
    void Load(const EventDatas& events, int levelsCompleted);
    EventOrganizer StartNextRun(const EventData& data, int levelsCompleted); // none for one that starts no more
    // For what may put it into another state.
    void Change(const EventOrganizer& organizer, int levelsCompleted, const std::function<void()>& change);
    void FileAgain(const EventOrganizer& organizer);
    void Sort();
    void SortExpired();
    void DeleteAll(); // with the player's progress

    EventOrganizer Find(const std::string& eventID) const; // queued, running or expired
    EventOrganizer FindInAll(const std::string& eventID) const;
    EventOrganizer FindByDataKey(const std::string& dataKey) const; // of any of its records
    EventOrganizer FindByIapID(const std::string& iapID) const;
    EventOrganizers GetAll() const;
    bool HasProgressToShow() const; // in a running event
    void Print() const;

private:
    void LoadOne(const EventData& data, int levelsCompleted);
    void File(const EventOrganizer& organizer);
};
}
