/*
 * Credits one reward to the player's progression. Boosters and powerups are recognised first
 * through the ItemReward table and booked by kind and number; what the table does not know goes
 * through a switch on the reward type. Idle skins and the remaining custom rewards are passed to
 * the event manager's custom handler.
 */
#include "GiveReward.h"

#include "CustomRewardsHandler.h"
#include "ItemReward.h"

#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/events/manager/EventManager.h"

namespace Common
{
namespace
{
void GiveItem(const ItemReward& item, int quantity)
{
    namespace Stats = StatDescriptions;
    ProgressionHandler& player = *ProgressionHandler::Instance();
    const std::string number = std::to_string(item.Number);
    switch (item.What)
    {
    case ItemReward::Kind::Booster: return player.UpdateBoost(item.Number, quantity);
    case ItemReward::Kind::Powerup: return player.UpdatePowerup(item.Number, quantity);
    case ItemReward::Kind::InfiniteBooster:
        // The number completes the name of the stat: item 2 extends the end time stored under the
        // prefix followed by "2".
        return player.SetInfiniteEndTime(Stats::INFINITE_BOOST_END_TIME + number, quantity);
    case ItemReward::Kind::InfinitePowerup:
        return player.SetInfiniteEndTime(Stats::INFINITE_POWERUP_END_TIME + number, quantity);
    }
}
}

void GiveReward::Give(const EventRewardParameter& reward, const std::string& source, const std::string& subsource)
{
    namespace Stats = StatDescriptions;
    const int quantity = reward.RewardQuantity;
    const auto player = []() -> ProgressionHandler& { return *ProgressionHandler::Instance(); };
    CustomRewardsHandler* custom = EventManager::GetCustomRewards();
    // Has to come before the switch: infinite powerups have the type Custom and would otherwise go
    // to the custom handler, while rockets or hammers would end in the error below.
    if (const ItemReward* item = ItemReward::Find(reward))
        return GiveItem(*item, quantity);

    switch (reward.EventReward)
    {
    case EventRewardType::None: return;
    // Mind the argument order: coins and lives take the subsource first and the source last, the
    // currencies below take source before subsource. Both are strings, so a swap would still
    // compile.
    case EventRewardType::Coins: return player().AddCoins(subsource, quantity, source);
    case EventRewardType::Lives: return player().UpdateLives(subsource, quantity, source);
    case EventRewardType::InfiniteLives: return player().SetInfiniteEndTime(Stats::INFINITE_LIVES_END_TIME, quantity);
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
    default: break;
    }
    // A type without a name is logged by its number.
    const std::string name = NameOf(reward.EventReward);
    Log::Error("<color=cyan>[BaseEventOrganizer]</color> The reward type {} is unhandled!",
               name.empty() ? std::to_string(static_cast<int>(reward.EventReward)) : name);
}
}
