#pragma once

#include "BaseEvent.h"

namespace Common
{
// The runs of one event. The device's clock may be wrong, and be put right later. Then the player has again what he had:
// the run whose time it is goes on, with its pass and the marks of what was paid, and those of other times wait beside it.
class EventRuns
{
public:
    // The key is that of the second record that belongs to a run; "" without one.
    EventRuns(BaseEvent& event, const BaseEventDataScriptableObject& eventData, std::string secondDataKey);

    // One that has ended since the last visit is wound up first; what comes after it asks again.
    void TakeUpPresent();
    bool IsPresentAside() const; // it goes on once the other one is wound up

    // The server's copy takes the place of all runs. Throws when it can't be read.
    void ReplaceBy(const std::string& copy);
    bool IsPresent(const std::string& copy) const;

    static bool AreOver(const std::string& record); // by their own dates; one whose dates can't be read may still be on

private:
    BaseEvent& _event;
    const BaseEventDataScriptableObject& _eventData;
    BaseEventSaveData& _progress;
    const std::string _secondDataKey;

    void SwitchTo(const EventRun& present); // an empty one: it begins
    void SetAside(const EventRun& run);
    bool HasGains(const EventRun& run) const;
};
}
