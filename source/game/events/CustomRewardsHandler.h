#pragma once

#include "EventRewardParameter.h"
#include "engine/world/Component.h"

namespace Common
{
// Hands out the rewards that only one title knows.
class CustomRewardsHandler : public Component
{
public:
    virtual void QueueIdleEventReward(const EventRewardParameter& idleReward, const std::string& analyticsSource,
                                      const std::string& analyticsSubsource) = 0;
    virtual void GiveCustomEventReward(const EventRewardParameter& customReward) = 0;
};
}
