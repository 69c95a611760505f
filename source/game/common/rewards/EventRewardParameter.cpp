/*
 * Judges, names and merges descriptions of rewards. The checks read nothing but the fields of one
 * description, while AddUp folds a second list into the first.
 */
#include "EventRewardParameter.h"

#include <algorithm>

namespace Common
{
bool EventRewardParameter::CanBePaid() const
{
    // A number without a name is no known type. A quantity of 0 passes, -1 does not.
    return !NameOf(EventReward).empty() && RewardQuantity >= 0;
}

bool EventRewardParameter::RewardTypeIsInfinite() const
{
    switch (EventReward)
    {
    case EventRewardType::InfiniteLives:
    case EventRewardType::InfiniteRockets:
    case EventRewardType::InfiniteBombs:
    case EventRewardType::InfiniteDiscoBalls:
    case EventRewardType::x2Multiplier: return true;
    case EventRewardType::Custom: return CustomReward.starts_with("Infinite");
    default: return false;
    }
}

std::string EventRewardParameter::GetIdleSkinNameFormatted() const
{
    return IdleBusinessName + "_" + IdleDecorationName + "_" + IdleSkinName;
}

void AddUp(std::vector<EventRewardParameter>& rewards, const std::vector<EventRewardParameter>& more)
{
    for (const EventRewardParameter& reward : more)
    {
        // A skin never matches, because its three names are not compared here and two different
        // skins would become one.
        const auto same = std::ranges::find_if(rewards,
                                               [&](const EventRewardParameter& one)
                                               {
                                                   return one.EventReward == reward.EventReward &&
                                                          one.CustomReward == reward.CustomReward &&
                                                          one.EventReward != EventRewardType::IdleSkin;
                                               });
        // Coins 50 and Coins 30 become Coins 80. The entry already there keeps its own flags.
        if (same == rewards.end())
            rewards.push_back(reward);
        else
            same->RewardQuantity += reward.RewardQuantity;
    }
}
}
