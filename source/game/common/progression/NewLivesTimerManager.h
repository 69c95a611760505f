#pragma once

#include "KnowsPlayer.h"
#include "LivesTimerState.h"
#include "engine/core/DateTime.h"
#include "engine/world/Component.h"

namespace Common
{
// Lets lives grow back while the game runs, and tells the counters how it stands. It begins with the first update of
// its state: when the main menu opens, or a level is entered.
class NewLivesTimerManager : public Component, public KnowsPlayer
{
public:
    static inline Ref<NewLivesTimerManager> Instance;

    Common::LivesTimerState LivesState() const { return _livesState; }
    void UpdateState();
    void UpdateState_Flourish(); // after a reward or purchase
    void UpdateState_Internal();
    void UpdateNumLives();
    void TryStartInfiniteLives();
    void StopInfiniteLives();
    void RegenerateLife();

    TimeSpan GetLivesRegenTimeRemaining() const;
    TimeSpan GetInfiniteLivesTimeRemaining() const;

    // Called each time a period was found to be over.
    template <class Owner>
    void RegisterOnLivesRegen(Owner* owner, void (Owner::*onLivesRegenAction)())
    {
        _onLivesRegen.Add(owner, onLivesRegenAction);
    }
    template <class Owner>
    void DeregisterOnLivesRegen(Owner* owner, void (Owner::*onLivesRegenAction)())
    {
        _onLivesRegen.Remove(owner, onLivesRegenAction);
    }

    void OnPlayerChanged() override
    {
        StopInfiniteLives(); // they were the former one's
        UpdateState();
    }
    void OnCreated() override;
    void Update() override;

private:
    LivesTimerState _livesState;
    DateTime _infiniteLivesEndTime;
    Action<> _onLivesRegen;

    WATCH(_livesState)
};
}
