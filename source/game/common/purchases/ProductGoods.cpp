/*
 * Reads a payout's subtype as a kind of item with a number, or else as a reward, and lists what it
 * brings. Read tries the items first and the rewards second, and gives nothing when neither knows
 * the name. GetRewards for a product goes through its payouts and tries an unread subtype as a
 * custom reward. How many items a kind has comes from the libraries of the game mode settings.
 */
#include "ProductGoods.h"

#include "IAPProductSubtypes.h"

#include "game/common/progression/GameModeSettings.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

namespace Common
{
namespace
{
using Subtypes = IAPProductSubtypes;
using Kind = ItemReward::Kind;

// One row per kind. One is looked for inside the subtype, Each must equal it.
struct ItemSubtype
{
    Kind What;
    const char* One; // followed by its number
    const char* Each;
};
// The infinite ones first, for their names hold the others.
constexpr ItemSubtype Items[] = {
    {Kind::InfinitePowerup, Subtypes::SUBTYPE_INFINITEPOWERUP, Subtypes::SUBTYPE_INFINITEPOWERUPS},
    {Kind::Powerup, Subtypes::SUBTYPE_POWERUP, Subtypes::SUBTYPE_POWERUPS},
    {Kind::InfiniteBooster, Subtypes::SUBTYPE_INFINITEBOOST, Subtypes::SUBTYPE_INFINITEBOOSTS},
    {Kind::Booster, Subtypes::SUBTYPE_BOOST, Subtypes::SUBTYPE_BOOSTS},
};

std::optional<ProductGoods> ReadItem(const std::string& subtype)
{
    // 0 is no valid number here, because Number 0 stands for one of each.
    const bool isNumbered = !subtype.empty() && subtype.back() >= '1' && subtype.back() <= '9';
    for (const ItemSubtype& item : Items)
    {
        if (subtype == item.Each)
            return ProductGoods{.Items = item.What};
        // "InfiniteBoost3" passes the two powerup rows and stops at InfiniteBooster with Number 3.
        // The Booster row would match too, but comes later.
        if (isNumbered && subtype.find(item.One) != std::string::npos)
            return ProductGoods{.Items = item.What, .Number = subtype.back() - '0'};
    }
    return std::nullopt;
}

std::optional<EventRewardType> ReadReward(const std::string& subtype)
{
    using enum EventRewardType;
    const auto type = ValueOf<EventRewardType>(subtype);
    // These three need no icon; other rewards must have one to be accepted.
    if (type == Coins || type == Lives || type == InfiniteLives)
        return type;
    const bool isShown = type && EventRewardIconDictionaryScriptableObject::Get().GetRewardIconParameter({*type, 1});
    return isShown && *type != Custom ? type : std::nullopt;
}

const ItemInfos& GetLibrary(Kind what)
{
    // Static, so that the reference returned without settings stays valid.
    static const ItemInfos none;
    const auto* library = GameModeSettings::GetFirstBoosterAndPowerupGameModeSettings();
    const bool isBooster = what == Kind::Booster || what == Kind::InfiniteBooster;
    return !library ? none : isBooster ? library->BoosterLibrary : library->PowerupLibrary;
}
}

std::optional<ProductGoods> ProductGoods::Read(const std::string& subtype)
{
    if (const auto item = ReadItem(subtype))
        return item;
    const auto reward = ReadReward(subtype);
    return reward ? std::optional(ProductGoods{.Reward = *reward}) : std::nullopt;
}

int ProductGoods::CountItems() const
{
    return Items ? static_cast<int>(GetLibrary(*Items).size()) : 0;
}

bool ProductGoods::IsThere() const
{
    // A reward and "one of each" pass without a look at the library.
    return !Items || Number == 0 || FindItem(GetLibrary(*Items), Number);
}

std::vector<EventRewardParameter> ProductGoods::GetRewards(int quantity) const
{
    if (!Items)
        return {{Reward, quantity}};
    std::vector<EventRewardParameter> rewards;
    // A number beyond the library leaves the list empty: with four items, Number 5 is never
    // reached. For Number 0 each item found gets the whole quantity.
    for (int number = 1; number <= CountItems(); ++number)
        if (const ItemReward* item = ItemReward::Find(*Items, number); item && (Number == 0 || Number == number))
            rewards.push_back(item->ToParameter(quantity));
    return rewards;
}

std::vector<EventRewardParameter> GetRewards(const StoreProductDefinition& product)
{
    std::vector<EventRewardParameter> rewards;
    for (const StorePayout& payout : product.Payouts)
    {
        const int quantity = payout.GetWholeQuantity();
        if (const auto goods = ProductGoods::Read(payout.Subtype))
        {
            std::ranges::copy(goods->GetRewards(quantity), std::back_inserter(rewards));
            continue;
        }
        // What only the title knows goes by its own name.
        EventRewardParameter own(EventRewardType::Custom, quantity);
        // Set before the lookup, since the dictionary is asked with this name; without an icon the
        // payout is not shown.
        own.CustomReward = payout.Subtype;
        if (EventRewardIconDictionaryScriptableObject::Get().GetRewardIconParameter(own))
            rewards.push_back(own);
    }
    return rewards;
}
}
