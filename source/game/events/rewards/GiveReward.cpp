#include "GiveReward.h"

#include "CustomRewardsHandler.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/events/manager/EventManager.h"

namespace Common
{
void GiveReward::Give(const EventRewardParameter& reward, const std::string& source, const std::string& subsource)
{
    namespace Stats = StatDescriptions;
    const int quantity = reward.RewardQuantity;
    const auto player = []() -> ProgressionHandler& { return *ProgressionHandler::Instance(); };
    const auto giveBoosterTime = [&](int booster)
    { player().SetInfiniteEndTime(Stats::INFINITE_BOOST_END_TIME + std::to_string(booster), quantity); };
    CustomRewardsHandler* custom = EventManager::GetCustomRewards();

    switch (reward.EventReward)
    {
    case EventRewardType::None: return;
    case EventRewardType::Coins: return player().AddCoins(subsource, quantity, source);
    case EventRewardType::Lives: return player().UpdateLives(subsource, quantity, source);
    case EventRewardType::InfiniteLives: return player().SetInfiniteEndTime(Stats::INFINITE_LIVES_END_TIME, quantity);
    case EventRewardType::Rockets: return player().UpdateBoost(ROCKET_INDEX, quantity);
    case EventRewardType::InfiniteRockets: return giveBoosterTime(ROCKET_INDEX);
    case EventRewardType::Bombs: return player().UpdateBoost(BOMB_INDEX, quantity);
    case EventRewardType::InfiniteBombs: return giveBoosterTime(BOMB_INDEX);
    case EventRewardType::DiscoBalls: return player().UpdateBoost(DISCOBALL_INDEX, quantity);
    case EventRewardType::InfiniteDiscoBalls: return giveBoosterTime(DISCOBALL_INDEX);
    case EventRewardType::Hammers: return player().UpdatePowerup(HAMMER_INDEX, quantity);
    case EventRewardType::HorizontalSweepers: return player().UpdatePowerup(HSWEEPER_INDEX, quantity);
    case EventRewardType::VerticalSweepers: return player().UpdatePowerup(VSWEEPER_INDEX, quantity);
    case EventRewardType::Shufflers: return player().UpdatePowerup(SHUFFLER_INDEX, quantity);
    case EventRewardType::x2Multiplier: return player().SetInfiniteEndTime(Stats::X2_MULTIPLIER_END_TIME, quantity);
    case EventRewardType::GreenCash: return player().AddGreenCash(quantity, source, subsource, true);
    case EventRewardType::Currency_3: return player().AddCurrency3(quantity, source, subsource);
    case EventRewardType::IdleSkin:
        if (custom)
            custom->QueueIdleEventReward(reward, source, subsource);
        return;
    case EventRewardType::Custom:
        if (custom)
            custom->GiveCustomEventReward(reward);
        return;
    case EventRewardType::ExtraMaxLives: break;
    }
    const std::string name = NameOf(reward.EventReward);
    Log::Error("<color=cyan>[BaseEventOrganizer]</color> The reward type {} is unhandled!",
               name.empty() ? std::to_string(static_cast<int>(reward.EventReward)) : name);
}
}
