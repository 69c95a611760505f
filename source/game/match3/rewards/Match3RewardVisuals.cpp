/*
 * Plays the reward animations for timed boosts and powerups by handing RewardUIManager an amount,
 * the item's enum number and a completion from MakeCompletion. The registrations at the top make
 * the animations and icons known as components.
 */
#include "Match3RewardVisuals.h"

#include "game/menu/rewards/RewardItemUI.h"
#include "game/menu/rewards/RewardUIManager.h"

REGISTER_COMPONENT(Match3::BoostRewardAnimation)
REGISTER_COMPONENT(Match3::InfiniteBoostRewardAnimation)
REGISTER_COMPONENT(Match3::PowerupRewardAnimation)
REGISTER_COMPONENT(Match3::BoostRewardIcon)
REGISTER_COMPONENT(Match3::InfininteBoostRewardIcon)
REGISTER_COMPONENT(Match3::PowerupRewardIcon)

namespace Match3
{
void InfiniteBoostRewardAnimation::Run(const Common::Reward& reward, const std::string& key, Object* parent)
{
    // The cast is unchecked: reward must be of the type that GetRewardType names.
    const auto& boost = static_cast<const InfiniteBoostReward&>(reward);
    Common::RewardUIManager::Instance->SpawnReward(key, Common::RewardType::BOOST, boost.GetMinutes(),
                                                   static_cast<int>(boost.BoostType), {}, parent, MakeCompletion(),
                                                   false);
}

void PowerupRewardAnimation::Run(const Common::Reward& reward, const std::string& key, Object* parent)
{
    const auto& powerup = static_cast<const PowerupReward&>(reward);
    // The amount is 1 and not Quantity, because Purchase adds just one.
    Common::RewardUIManager::Instance->SpawnReward(key, Common::RewardType::POWERUP, 1,
                                                   static_cast<int>(powerup.PowerupType), {}, parent, MakeCompletion(),
                                                   false);
}
}
