#pragma once

#include "engine/Component.h"

#include <string>

namespace Common
{
enum class RewardType
{
    NONE,
    COIN,
    STAR,
    BOOST,
    POWERUP,
    CURRENCY_2,
    LIVES,
    CURRENCY_3
};

// Lets rewards fly to their counters. A key names a set of destinations.
class RewardUIManager : public Component
{
public:
    static inline Ref<RewardUIManager> Instance;

    // Both answer false when nothing will fly; then nothing is called either.
    virtual bool SpawnReward(const std::string& key, RewardType rewardType, int amount) = 0;
    virtual bool SpawnCoinReward(const std::string& key, int amount, const Action<int>& onCoinCollectAction,
                                 const Action<>& onCompleteAction, bool showText) = 0;
};
NAMES(RewardType, NONE, COIN, STAR, BOOST, POWERUP, CURRENCY_2, LIVES, CURRENCY_3)
}
