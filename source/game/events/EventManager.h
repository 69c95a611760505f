#pragma once

#include "engine/Component.h"
#include "engine/DateTime.h"

namespace Common
{
// The running events. Callers go on when there are none.
class EventManager : public Component
{
public:
    static inline Ref<EventManager> Instance;

    bool WinStreakMultiplierActive = false;

    virtual bool IsInitialized() const = 0;
    virtual int GetExtraMaxLives() const = 0; // from season passes
    virtual bool IsGoalTypeInRunningCollectionEvent(const std::string& goalType) const = 0;
    virtual void SaveLastLevelEventProgress(const std::string& levelDifficulty) = 0;

    // The main menu asks for these on each visit.
    virtual void SetUpRunningEvents() = 0;
    virtual void RunEventUpdates() = 0;
    virtual void PauseEventUpdates(bool onMainMenu) = 0;

    virtual std::optional<DateTime> GetFirstRunningEventEnd() const = 0;
    // When the first waiting event starts whose id holds this text, in capitals or not.
    virtual std::optional<DateTime> GetPendingEventStart(const std::string& partOfId) const = 0;
};
}
