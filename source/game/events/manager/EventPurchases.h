#pragma once

#include "EventRunCountSaveData.h"

namespace Common
{
class EventCatalogue;
struct EventLists;

// What became of purchases that belong to events: kept until their event can take them.
class EventPurchases
{
public:
    EventPurchases(const EventLists& lists, const EventCatalogue& catalogue) : _lists(lists), _catalogue(catalogue) {}

    void Load();
    void Add(const EventIAPResultsItemSaveData& result);
    // One a frame, and at once: its event may end while the store still says thank you. What was bought in a run that is
    // over is handed out all the same; what no event can use waits until there is another run or other events.
    void HandOverNext();
    void TryAgain() { _unclaimed = 0; }

private:
    const EventLists& _lists;
    const EventCatalogue& _catalogue;
    EventIAPResultsSaveData _results;
    std::size_t _unclaimed = 0; // the first ones, which no event can take now

    void Save() const;
};
}
