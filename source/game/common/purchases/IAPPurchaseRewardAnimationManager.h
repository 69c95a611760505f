#pragma once

#include "engine/world/Component.h"
#include "game/events/EventRewardParameter.h"

namespace Common
{
// Shows on the main menu what a purchase brought; the player owns it already.
class IAPPurchaseRewardAnimationManager : public Component
{
public:
    static inline Ref<IAPPurchaseRewardAnimationManager> Instance;

    void AddRewardParameter(const EventRewardParameter& reward) { _rewardParameters.push_back(reward); }
    void DistributeRewards() { _rewardParameters.clear(); }
    bool IsAnimatingReward() const { return false; }

private:
    std::vector<EventRewardParameter> _rewardParameters;
};
}
