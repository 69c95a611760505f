/*
 * Tells by its type whether a reward is an infinite one, and joins the three idle names into one.
 */
#include "EventRewardParameter.h"

namespace Common
{
bool EventRewardParameter::RewardTypeIsInfinite() const
{
    switch (EventReward)
    {
    case EventRewardType::InfiniteLives:
    case EventRewardType::InfiniteRockets:
    case EventRewardType::InfiniteBombs:
    case EventRewardType::InfiniteDiscoBalls:
    case EventRewardType::x2Multiplier: return true;
    default: return false;
    }
}

std::string EventRewardParameter::GetIdleSkinNameFormatted() const
{
    // Empty parts keep their underscores: b alone gives _b_.
    return IdleBusinessName + "_" + IdleDecorationName + "_" + IdleSkinName;
}
}
