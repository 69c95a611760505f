/*
 * Passes an event's custom reward and its quantity to the purchase manager as points, and does
 * nothing when no manager is found.
 */
#include "ZQT_CustomRewardsHandler.h"

#include "game/title/purchases/ZQTIAPManager.h"

REGISTER_COMPONENT(ZQT_CustomRewardsHandler)

void ZQT_CustomRewardsHandler::GiveCustomEventReward(Reward reward)
{
    if (ZQTIAPManager* purchases = ZQTIAPManager::Find())
        purchases->ProcessPointRewards(reward.CustomReward, reward.RewardQuantity);
}

// Whoever shows the reward waits for its end.
void ZQT_CustomRewardsHandler::GiveCurrency3Reward(Common::BaseEventRewardIcon*, Action<> onComplete)
{
    onComplete();
}
