#pragma once

#include "game/common/rewards/EventRewardParameter.h"

namespace Common
{
// A booster or powerup as a reward: so many of it, or its endless use for some minutes.
struct ItemReward
{
    enum class Kind
    {
        Booster,
        InfiniteBooster,
        Powerup,
        InfinitePowerup
    };
    Kind What;
    int Number; // in the inventory
    EventRewardType Type;
    const char* CustomReward = "";

    // None when there is no such item, or when the reward is none.
    static const ItemReward* Find(Kind what, int number);
    static const ItemReward* Find(const EventRewardParameter& reward);

    EventRewardParameter ToParameter(int quantity) const;
};
}
