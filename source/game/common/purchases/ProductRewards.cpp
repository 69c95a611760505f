/*
 * Translates the subtypes of a product's payouts into rewards that can be shown. GetTypes tries a
 * fixed table, then FindReward, then a numbered item of the table. FindReward also decides for
 * IAPManager::ProcessReward which names are paid out as rewards.
 */
#include "ProductRewards.h"

#include "IAPProductSubtypes.h"

#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

#include <map>

namespace Common
{
namespace
{
// "Boosts" is one of each kind, "Boost2" the second of them.
std::vector<EventRewardType> GetTypes(const std::string& subtype)
{
    using enum EventRewardType;
    using Subtypes = IAPProductSubtypes;
    static const std::map<std::string, std::vector<EventRewardType>> types{
        {Subtypes::SUBTYPE_COINS, {Coins}},
        {Subtypes::SUBTYPE_LIVES, {Lives}},
        {Subtypes::SUBTYPE_INFINITELIVES, {InfiniteLives}},
        {Subtypes::SUBTYPE_BOOSTS, {Rockets, Bombs, DiscoBalls}},
        {Subtypes::SUBTYPE_INFINITEBOOSTS, {InfiniteRockets, InfiniteBombs, InfiniteDiscoBalls}},
        {Subtypes::SUBTYPE_POWERUPS, {Hammers, HorizontalSweepers, VerticalSweepers, Shufflers}}};
    if (const auto all = types.find(subtype); all != types.end())
        return all->second;
    if (const auto reward = FindReward(subtype))
        return {*reward};
    // The lines below take off and read the last character, so there must be one.
    if (subtype.empty())
        return {};
    // "Boost2" becomes "Boosts" with place 1, which is Bombs. "Powerup5" has place 4 in a list of
    // four and gives nothing. A last character below '1' turns into a huge unsigned place and
    // fails the same test.
    const auto kind = types.find(subtype.substr(0, subtype.size() - 1) + "s");
    const auto place = static_cast<std::size_t>(subtype.back() - '1');
    return kind != types.end() && place < kind->second.size() ? std::vector{kind->second[place]}
                                                              : std::vector<EventRewardType>{};
}
}

std::optional<EventRewardType> FindReward(const std::string& subtype)
{
    const auto type = ValueOf<EventRewardType>(subtype);
    // The test of type comes first, for *type must not be read when the name is unknown.
    const bool isShown = type && EventRewardIconDictionaryScriptableObject::Get().GetRewardIconParameter({*type, 1});
    return isShown && *type != EventRewardType::Custom ? type : std::nullopt;
}

std::vector<EventRewardParameter> GetRewards(const StoreProductDefinition& product)
{
    std::vector<EventRewardParameter> rewards;
    for (const StorePayout& payout : product.Payouts)
    {
        for (const EventRewardType type : GetTypes(payout.Subtype))
            rewards.emplace_back(type, payout.GetWholeQuantity());
        // What only the title knows goes by its own name.
        EventRewardParameter own(EventRewardType::Custom, payout.GetWholeQuantity());
        // Tried for every payout, also when GetTypes found something; the icon dictionary decides
        // whether it is added.
        own.CustomReward = payout.Subtype;
        if (EventRewardIconDictionaryScriptableObject::Get().GetRewardIconParameter(own))
            rewards.push_back(own);
    }
    return rewards;
}
}
