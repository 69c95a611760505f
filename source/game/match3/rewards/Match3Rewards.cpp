/*
 * Turns match-3 rewards into stock and into event parameters. The classes are registered under
 * their type names at start. Purchase writes to the player's progress through ProgressionHandler,
 * while GetEventRewardParameter looks up the matching ItemReward; both pass the booster or powerup
 * on as its enum number.
 */
#include "Match3Rewards.h"

#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/events/rewards/ItemReward.h"

namespace Match3
{
using Common::EventRewardParameter;
using Common::ItemReward;
using Common::ProgressionHandler;
namespace Stats = Common::StatDescriptions;

namespace
{
using Known = Common::SubclassConverter<Common::Reward>;
// Joined by &&, the calls run in this order, and one that returned false would keep the later ones
// from running.
AT_START(Known::Add<BoostReward>(BoostReward::REWARD_TYPE) &&
         Known::Add<InfiniteBoostReward>(InfiniteBoostReward::REWARD_TYPE) &&
         Known::Add<PowerupReward>(PowerupReward::REWARD_TYPE));

// Nothing names no item.
template <class Item>
EventRewardParameter MakeParameter(ItemReward::Kind kind, Item item, int quantity)
{
    const ItemReward* const reward = ItemReward::Find(kind, static_cast<int>(item));
    // The fallback keeps the quantity and takes the default EventReward, so callers get a
    // parameter even when Find returns null.
    return reward ? reward->ToParameter(quantity) : EventRewardParameter(EventRewardParameter().EventReward, quantity);
}
}

std::optional<EventRewardParameter> BoostReward::GetEventRewardParameter() const
{
    return MakeParameter(ItemReward::Kind::Booster, BoostType, Quantity);
}

bool BoostReward::SameAsInternal(const Reward& other) const
{
    // The cast is unchecked, so other must already be a BoostReward.
    return QuantityReward::SameAsInternal(other) && BoostType == static_cast<const BoostReward&>(other).BoostType;
}

void BoostReward::Purchase(const std::string&, const std::string&)
{
    ProgressionHandler::Instance()->UpdateBoost(static_cast<int>(BoostType), Quantity);
}

std::optional<EventRewardParameter> InfiniteBoostReward::GetEventRewardParameter() const
{
    return MakeParameter(ItemReward::Kind::InfiniteBooster, BoostType, GetMinutes());
}

bool InfiniteBoostReward::SameAsInternal(const Reward& other) const
{
    const auto& reward = static_cast<const InfiniteBoostReward&>(other);
    // Compares the spans themselves, not the whole minutes that Purchase and the event see.
    return BoostType == reward.BoostType && TimeSpan.SameAs(reward.TimeSpan);
}

void InfiniteBoostReward::Purchase(const std::string&, const std::string&)
{
    // Each booster has an end time of its own: for BOMB the key ends in 2.
    ProgressionHandler::Instance()->SetInfiniteEndTime(
        Stats::INFINITE_BOOST_END_TIME + std::to_string(static_cast<int>(BoostType)), GetMinutes());
}

std::optional<EventRewardParameter> PowerupReward::GetEventRewardParameter() const
{
    return MakeParameter(ItemReward::Kind::Powerup, PowerupType, Quantity);
}

bool PowerupReward::SameAsInternal(const Reward& other) const
{
    const auto& reward = static_cast<const PowerupReward&>(other);
    return Quantity == reward.Quantity && PowerupType == reward.PowerupType;
}

void PowerupReward::Purchase(const std::string&, const std::string&)
{
    const std::string key = Stats::NUM_POWERUP + std::to_string(static_cast<int>(PowerupType));
    // A key that isn't stored yet reads as 0, so the first powerup makes it 1.
    ProgressionHandler::SetInt(key, ProgressionHandler::GetInt(key, 0) + 1);
}
}
