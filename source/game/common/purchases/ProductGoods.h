#pragma once

#include "game/events/rewards/ItemReward.h"
#include "services/Store.h"

#include <optional>

namespace Common
{
// What a payout of a product brings, by its subtype. Paying, showing and checking products all read it here.
//
// Beside the items of IAPProductSubtypes that is every reward of settings/EventRewardIcons.json, by its RewardType.
struct ProductGoods
{
    std::optional<ItemReward::Kind> Items;
    int Number = 0;                                 // of the item; 0 is one of each
    EventRewardType Reward = EventRewardType::None; // when it is no item

    // None for what only events and this title know.
    static std::optional<ProductGoods> Read(const std::string& subtype);

    int CountItems() const; // how many there are of the kind
    bool IsThere() const;   // nobody can use the fifth of four powerups
    std::vector<EventRewardParameter> GetRewards(int quantity) const;
};

// What a product holds, as the player gets to see it.
std::vector<EventRewardParameter> GetRewards(const StoreProductDefinition& product);
}
