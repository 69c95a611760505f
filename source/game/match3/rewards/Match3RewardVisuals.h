/*
 * Ties the match-3 rewards to what shows them: an animation names its reward class through
 * GetRewardType, and a Run that needs the reward's data casts to that class without a check.
 */
#pragma once

#include "Match3Rewards.h"
#include "game/menu/rewards/RewardAnimation.h"
#include "game/common/rewards/RewardIcon.h"

namespace Match3
{
class BoostRewardAnimation : public Common::RewardAnimation
{
public:
    std::type_index GetRewardType() const override { return typeid(BoostReward); }
    /* A counted boost spawns nothing here and makes no completion. */
    void Run(const Common::Reward&, const std::string&, Object*) override {}
};

class InfiniteBoostRewardAnimation : public Common::RewardAnimation
{
public:
    std::type_index GetRewardType() const override { return typeid(InfiniteBoostReward); }
    void Run(const Common::Reward& reward, const std::string& key, Object* parent) override;
};

class PowerupRewardAnimation : public Common::RewardAnimation
{
public:
    std::type_index GetRewardType() const override { return typeid(PowerupReward); }
    void Run(const Common::Reward& reward, const std::string& key, Object* parent) override;
};

class BoostRewardIcon : public Common::PlainRewardIcon<BoostReward>
{
};

class InfininteBoostRewardIcon : public Component
{
};

class PowerupRewardIcon : public Component
{
};
}
