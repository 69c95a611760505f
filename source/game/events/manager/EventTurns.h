#pragma once

#include "EventLists.h"
#include "EventUpdateState.h"

#include <deque>
#include <optional>

namespace Common
{
// Running events show what they have one after another, in groups of one priority. On arrival at the menu there are pauses
// between them, and nobody waits long for an event whose rewards the player takes when he likes: it has its turn again
// later.
class EventTurns
{
public:
    bool AreIconsOnscreen = true;
    bool IsPaused = false;

    explicit EventTurns(EventLists& lists) : _lists(lists) {}

    void BeginVisit();
    void StartOver();
    bool HasGiftsToShow() const; // by themselves, and soon

    // Stages; each answers the next.
    EventUpdateState UpdateRunningEvents();
    EventUpdateState PostUpdateRunningEvents();

private:
    static constexpr float TIME_DELAY_BETWEEN_PRIORITIES = 0.25f;
    static constexpr float TIME_DELAY_INTERNAL_PRIORITIES = 0.2f;

    // Begins when somebody first asks whether it is over.
    class Pause
    {
    public:
        explicit Pause(float seconds) : _seconds(seconds) {}
        bool IsOver();
        void Reset() { _end.reset(); }

    private:
        float _seconds;
        std::optional<double> _end;
    };

    EventLists& _lists;

    std::optional<int> _priority;      // of the group that has its turn
    std::deque<EventOrganizer> _group; // who is still to come
    bool _hasPauses = true;
    Pause _betweenGroups{TIME_DELAY_BETWEEN_PRIORITIES};
    Pause _insideGroup{TIME_DELAY_INTERNAL_PRIORITIES};

    void TakeNextGroup();
    bool LetShow(const EventOrganizer& organizer);
    bool PassOver(const BaseEventOrganizer& organizer);
    void Finish(const EventOrganizer& organizer);
};
}
