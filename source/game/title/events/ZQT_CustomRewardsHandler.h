#pragma once

#include "game/events/rewards/CustomRewardsHandler.h"

// The rewards that only this title has: loyalty points. It knows no skins, and its third currency pays nothing.
class ZQT_CustomRewardsHandler : public Common::CustomRewardsHandler
{
    using Reward = const Common::EventRewardParameter&;
    using Words = const std::string&;

public:
    bool IsIdleRewardUnlockable(Reward) const override { return false; }
    void PresentIdleEventReward(Reward, Words, Words) override {}
    bool HasIdleRewardBeenGiven(Reward) const override { return true; }
    bool IsCustomRewardUnlockable(Reward) const override { return false; }
    void GiveCustomEventReward(Reward reward) override;
    bool HasCustomRewardBeenGiven(Reward) const override { return true; }
    void QueueIdleEventReward(Reward, Words, Words) override {}
    void GiveCurrency3Reward(Common::BaseEventRewardIcon* icon, Action<> onComplete) override;
};
