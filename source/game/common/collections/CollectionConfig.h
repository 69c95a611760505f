/*
 * Describes collections as data: a nested config lists collections, a collection lists items, and
 * an item pairs a reward with a source. Items and sources are held by pointer to a base class, so
 * that derived ones can stand in their place; CollectionConfig.cpp registers one class of each by
 * name.
 */
#pragma once

#include "game/common/rewards/Reward.h"

// Named sets of rewards to be collected, as titles write them down.
namespace Collection
{
struct RewardCost
{
    enum class CurrencyType
    {
        NONE,
        CURRENCY_1,
        CURRENCY_2,
        CURRENCY_3
    };
    CurrencyType Currency = CurrencyType::NONE;
    int Amount = 0;
    FIELDS(Currency, Amount)
};
NAMES(RewardCost::CurrencyType, NONE, CURRENCY_1, CURRENCY_2, CURRENCY_3)

// How the player can get an item.
class RewardSource
{
public:
    static constexpr const char* UNAVAILABLE = "UNAVAILABLE";
    static constexpr const char* CURRENCY = "CURRENCY";

    std::string SourceType = UNAVAILABLE;
    // RewardSourceView reads this for a currency source; when it is empty, the view takes a
    // default RewardCost, which is NONE and 0.
    std::optional<RewardCost> Cost;
    FIELDS(SourceType, Cost)

    virtual ~RewardSource() = default;
    // RewardSourceView chooses what to show by this answer and not by the SourceType field, so a
    // subclass must return one of the constants above to be shown.
    virtual std::string GetSourceType() const = 0;
};

struct CollectionItemConfig
{
    // May be null: such an item counts as not collected and gets no icon.
    std::shared_ptr<Common::Reward> Reward;
    std::shared_ptr<RewardSource> Source;
    FIELDS(Reward, Source)

    virtual ~CollectionItemConfig() = default;
};

struct CollectionConfig
{
    std::string DisplayName = "Test Collection";
    std::string CollectionID = "Unknown ID";
    std::vector<std::shared_ptr<CollectionItemConfig>> Items;
    FIELDS(DisplayName, CollectionID, Items)

    int CalculateCollectedCount() const;
};

struct NestedCollectionConfig
{
    std::string DisplayName = "Test Collection";
    std::string CollectionID = "Unknown ID";
    std::vector<CollectionConfig> Collections;
    FIELDS(DisplayName, CollectionID, Collections)

    int CalculateCollectedCount() const;
};
}

// A price in a currency; titles derive from it.
class CurrencyRewardSource : public Collection::RewardSource
{
public:
    int Amount = 0;
    FIELDS_OF(RewardSource, Amount)
};

class UnavailableRewardSource : public Collection::RewardSource
{
public:
    std::string GetSourceType() const override { return UNAVAILABLE; }
};
