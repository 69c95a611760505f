#pragma once

#include "engine/core/Action.h"
#include "engine/world/Component.h"
#include "game/common/rewards/EventRewardParameter.h"

#include <vector>

namespace Common
{
class BaseEventRewardIcon;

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

// Hands out the rewards that only one title knows: skins, those of a name of their own, and a third currency. Skins wait
// in a queue until the player can see them.
class CustomRewardsHandler : public Component
{
public:
    static inline const std::string SAVED_IDLE_PAYOUTS_KEY = "SAVED_IDLE_PAYOUTS";

    // "" leaves the name to the icon's dictionary.
    virtual std::string GetIdleRewardName(const EventRewardParameter& /*reward*/) const { return ""; }
    virtual bool IsIdleRewardValid(const EventRewardParameter& /*reward*/) const { return true; }
    virtual bool IsIdleRewardUnlockable(const EventRewardParameter& idleReward) const = 0;
    virtual void PresentIdleEventReward(const EventRewardParameter& idleReward, const std::string& analyticsSource,
                                        const std::string& analyticsSubsource) = 0;
    virtual bool HasIdleRewardBeenGiven(const EventRewardParameter& idleReward) const = 0;
    virtual bool IsCustomRewardUnlockable(const EventRewardParameter& customReward) const = 0;
    virtual void GiveCustomEventReward(const EventRewardParameter& customReward) = 0;
    virtual bool HasCustomRewardBeenGiven(const EventRewardParameter& customReward) const = 0;
    virtual void QueueIdleEventReward(const EventRewardParameter& idleReward, const std::string& analyticsSource,
                                      const std::string& analyticsSubsource) = 0;
    virtual void GiveCurrency3Reward(BaseEventRewardIcon* rewardIcon, Action<> onCompleteCallback) = 0;

    static CustomPayoutsSaveData GetIdlePayouts();
    static void SaveIdlePayout(const std::string& eventID, const EventRewardParameter& payoutParameter,
                               const std::string& analyticsSource, const std::string& analyticsSubsource);
    static bool HasIdlePayout(const std::string& eventID);
    void PresentIdlePayout(const std::string& eventID); // the first one
    static void RemoveIdlePayout(const std::string& eventID);
};
}
