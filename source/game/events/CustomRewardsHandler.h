#pragma once

#include "EventRewardParameter.h"
#include "engine/world/Component.h"

#include <vector>

namespace Common
{
// Rewards that wait until they can be presented, as they are stored.
struct CustomPayoutItemSaveData
{
    std::string EventID;
    EventRewardParameter Reward;
    std::string AnalyticsSource;
    std::string AnalyticsSubsource;
    FIELDS(EventID, Reward, AnalyticsSource, AnalyticsSubsource)
};

struct CustomPayoutsSaveData
{
    std::vector<CustomPayoutItemSaveData> CustomRewards;
    FIELDS(CustomRewards)
};

// Hands out the rewards that only one title knows.
class CustomRewardsHandler : public Component
{
public:
    virtual void QueueIdleEventReward(const EventRewardParameter& idleReward, const std::string& analyticsSource,
                                      const std::string& analyticsSubsource) = 0;
    virtual void GiveCustomEventReward(const EventRewardParameter& customReward) = 0;
};
}
