#pragma once

#include "game/menu/rewards/RewardType.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"

struct RewardInfo
{
    Common::RewardType RewardType = Common::RewardType::NONE;
    int NumKey = 0; // which booster or powerup, from 1
    FIELDS(RewardType, NumKey)
};

// What the chest of an area holds. Rewards are its display, in order; coins are granted by CoinReward alone.
struct AreaCompleteInfo
{
    int AreaNumber = 0; // from 0
    int CoinReward = 0;
    int IdleCashReward = 0;
    std::vector<RewardInfo> Rewards;
    FIELDS(AreaNumber, CoinReward, IdleCashReward, Rewards)
};

struct AreaCompleteInfos
{
    std::vector<AreaCompleteInfo> AllAreaCompleteInfos;
    FIELDS(AllAreaCompleteInfos)

    // The last entry for an area counts, and the first of all where there is none; none only in an empty table.
    const AreaCompleteInfo* FindFor(int areaIndex) const;
};
SETTINGS_ASSET(AreaCompleteInfos)
