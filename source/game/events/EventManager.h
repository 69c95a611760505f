#pragma once

#include "engine/core/DateTime.h"
#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"

namespace Common
{
// The running events. Callers go on when there is no instance; this one alone has no events.
class EventManager : public Component
{
public:
    static inline Ref<EventManager> Instance;

    bool WinStreakMultiplierActive = false;

    virtual bool IsInitialized() const { return true; }
    virtual class CustomRewardsHandler* GetCustomRewardsHandler() const { return nullptr; }
    virtual int GetExtraMaxLives() const { return 0; } // from season passes
    virtual bool IsGoalTypeInRunningCollectionEvent(const std::string& /*goalType*/) const { return false; }
    // Of the first event that collects something in levels; none when there is no such event.
    virtual Asset<Picture> GetInGameCollectionEventGoalIcon(bool /*requireSprite*/) const { return {}; }
    virtual void PrepareForInGameEvents() {} // a level is about to begin
    // What became of a purchase that belongs to an event.
    virtual void SaveIAPResults(const std::string& /*purchaseID*/, bool /*success*/, const std::string& /*productID*/)
    {
    }
    virtual void SaveLastLevelEventProgress(const std::string& /*levelDifficulty*/) {}

    // The main menu asks for these on each visit.
    virtual void SetUpRunningEvents() {}
    virtual void RunEventUpdates() {}
    virtual void Restart() {} // for another player
    virtual void PauseEventUpdates(bool /*onMainMenu*/) {}

    virtual std::optional<DateTime> GetFirstRunningEventEnd() const { return {}; }
    // When the first waiting event starts whose id holds this text, in capitals or not.
    virtual std::optional<DateTime> GetPendingEventStart(const std::string& /*partOfId*/) const { return {}; }
};
}
