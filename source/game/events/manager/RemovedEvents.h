#pragma once

#include "EventCatalogue.h"

namespace Common
{
// The studio may take an event, or some of its steps, from the remote configuration while the player is in the middle of it.
// The game remembers the entries; an event that he has begun and whose entry is gone sleeps, and so pays what he has earned
// and ends.
class RemovedEvents
{
public:
    static inline const std::string REMOTE_EVENTS = "REMOTE_EVENTS";

    RemovedEvents(); // as they are remembered

    // Puts events back as the player left them where he would lose gifts that wait. True when there are any: with the next
    // load they pay, and change.
    bool PutBackWhereGiftsWait(EventDatas& events, const EventCatalogue& catalogue) const;
    EventDatas AddTo(const EventCatalogue& catalogue); // to those that there still are

private:
    struct Entry
    {
        std::string Text;
        std::string _eventID;
        std::string _eventDataType;
        FIELDS(_eventID, _eventDataType)

        explicit Entry(const std::string& text);
        bool operator==(const Entry& other) const { return Text == other.Text; }
    };
    std::vector<Entry> _entries;

    const Entry* Find(const std::string& eventID) const;
    void Remember(const Entry& entry);
    void Save() const;

    static EventData GetFormer(const EventData& original, const Entry* entry);
    static EventData PutToSleep(const Entry& entry);
};
}
