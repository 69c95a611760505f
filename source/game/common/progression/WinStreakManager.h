#pragma once

#include "engine/world/Component.h"

namespace Common
{
// Gives the bonus for levels won in a row at the start of the next one. Each mode with such a bonus derives its own.
class WinStreakManager : public Component
{
public:
    static inline Ref<WinStreakManager> Instance; // the derived class sets it

    int PreviousStreak = 0; // the bonus streak before the level just finished

    virtual bool UseAlternateSystem() const = 0;
    virtual void GiveStreakBonus() = 0;
    virtual void DoDelayedStreakBonus() = 0;
    virtual void NotifyGameContinued() {}
    virtual void CelebrateInGameStreakMax(Object* /*flyingUIOrigin*/, float /*delaySeconds*/) {}
    virtual void OnComplete(); // once the bonus stands on the board
    virtual void SetWinStreak(bool didWin);

    template <class Owner, class Base>
    void OnCompleteAddListener(Owner* owner, void (Base::*callback)())
    {
        _onCompleteSpawnAction.Add(owner, callback);
    }

protected:
    Action<> _onCompleteSpawnAction;

    WATCH(PreviousStreak)
};
}
