#pragma once

#include "engine/world/Component.h"

namespace Common
{
// Places the boosters that the player chose for a level. Each mode derives its own.
class BoostManager : public Component
{
public:
    static inline Ref<BoostManager> Instance; // the derived class sets it

    // One entry for each booster to place: "NUM_BOOST2" twice for two bombs.
    virtual void StartBoosts(const std::vector<std::string>& allBoosts) = 0;
    virtual void DoDelayedBoosts() = 0;
    virtual void UseBoost(int boostNum, int numToUse) = 0;
    virtual void OnCompleteSpawn();                  // once they all stand
    virtual bool IsPlacing() const { return false; } // the player waits meanwhile

    template <class Owner, class Base>
    void OnCompleteSpawnAddListener(Owner* owner, void (Base::*callback)())
    {
        _onCompleteSpawnAction.Add(owner, callback);
    }

protected:
    std::vector<std::string> _allBoosts;
    Action<> _onCompleteSpawnAction;
};
}
