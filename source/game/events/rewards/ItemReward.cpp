/*
 * Maps boosters and powerups to the rewards that stand for them, in both directions, from one
 * constant table. One Find goes from kind and number to the row, the other from a reward to the
 * row, and ToParameter turns a row back into a reward. The pointers returned lead into the table,
 * so nobody has to free them.
 */
#include "ItemReward.h"

#include "GiveReward.h"

#include <algorithm>

namespace Common
{
namespace
{
using enum ItemReward::Kind;
using Items = GiveReward;

// Numbers repeat between kinds, as rocket and hammer are both 1, so only kind and number together
// name a row. The infinite powerups share the type Custom and differ by their string.
constexpr ItemReward All[] = {
    {Booster, Items::ROCKET_INDEX, EventRewardType::Rockets},
    {Booster, Items::BOMB_INDEX, EventRewardType::Bombs},
    {Booster, Items::DISCOBALL_INDEX, EventRewardType::DiscoBalls},
    {InfiniteBooster, Items::ROCKET_INDEX, EventRewardType::InfiniteRockets},
    {InfiniteBooster, Items::BOMB_INDEX, EventRewardType::InfiniteBombs},
    {InfiniteBooster, Items::DISCOBALL_INDEX, EventRewardType::InfiniteDiscoBalls},
    {Powerup, Items::HAMMER_INDEX, EventRewardType::Hammers},
    {Powerup, Items::HSWEEPER_INDEX, EventRewardType::HorizontalSweepers},
    {Powerup, Items::VSWEEPER_INDEX, EventRewardType::VerticalSweepers},
    {Powerup, Items::SHUFFLER_INDEX, EventRewardType::Shufflers},
    {InfinitePowerup, Items::HAMMER_INDEX, EventRewardType::Custom, "InfinitePowerup1"},
    {InfinitePowerup, Items::HSWEEPER_INDEX, EventRewardType::Custom, "InfinitePowerup2"},
    {InfinitePowerup, Items::VSWEEPER_INDEX, EventRewardType::Custom, "InfinitePowerup3"},
    {InfinitePowerup, Items::SHUFFLER_INDEX, EventRewardType::Custom, "InfinitePowerup4"},
};

template <class Test>
const ItemReward* FindIf(const Test& isMeant)
{
    const auto* const found = std::ranges::find_if(All, isMeant);
    return found == std::end(All) ? nullptr : found;
}
}

const ItemReward* ItemReward::Find(Kind what, int number)
{
    return FindIf([=](const ItemReward& item) { return item.What == what && item.Number == number; });
}

const ItemReward* ItemReward::Find(const EventRewardParameter& reward)
{
    return FindIf(
        [&](const ItemReward& item)
        {
            // Custom alone is not enough: "InfinitePowerup3" finds the vertical sweeper, while an
            // unknown string finds nothing.
            return item.Type == reward.EventReward &&
                   (item.Type != EventRewardType::Custom || item.CustomReward == reward.CustomReward);
        });
}

EventRewardParameter ItemReward::ToParameter(int quantity) const
{
    EventRewardParameter reward(Type, quantity);
    // Without the string, Find could not lead an infinite powerup back to its row.
    reward.CustomReward = CustomReward;
    return reward;
}
}
