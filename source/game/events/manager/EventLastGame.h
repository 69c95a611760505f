#pragma once

#include "EventLastGameProgressData.h"
#include "EventLists.h"

#include <optional>

namespace Common
{
// What the last level brings to the events: written down when it is won, taken in at the menu.
class EventLastGame
{
public:
    void Prepare(); // a level is about to begin
    void Save(const std::vector<EventGoalSubTypePair>& goals, const std::string& levelDifficulty, bool isDouble);
    void Delete();

    // Sets up the icons of all events, and brings them what was won in levels and elsewhere.
    void ActivateEvents(const EventLists& lists);

    // For icons that show it; none once all have.
    const EventLastGameProgressData* GetShown() const { return _shown ? &*_shown : nullptr; }
    void ForgetShown() { _shown.reset(); }

private:
    std::optional<EventLastGameProgressData> _shown;
};
}
