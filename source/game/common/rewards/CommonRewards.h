/*
 * Declares the rewards that CommonRewards.cpp registers by name at the start. Code that holds a
 * Reward can ask for its type, its picture or a comparison, or hand it out with Purchase, without
 * knowing the class. Coins and extra lives take their quantity from QuantityReward; the others
 * bring their own fields.
 */
#pragma once

#include "Reward.h"
#include "game/common/utilities/SerializableTimeSpan.h"

// The rewards that every title knows.
namespace Common
{
class CoinsReward : public QuantityReward
{
public:
    // Used both for the registration and by GetRewardType, so the two cannot drift apart.
    static constexpr const char* REWARD_TYPE = "CoinsReward";

    std::string GetRewardType() const override { return REWARD_TYPE; }
    std::optional<EventRewardParameter> GetEventRewardParameter() const override;
    void Purchase(const std::string& source, const std::string& subsource) override;
};

// Can be shown, not handed out: more lives come with a season pass.
class ExtraMaxLivesReward : public QuantityReward
{
public:
    static constexpr const char* REWARD_TYPE = "ExtraMaxLivesReward";

    std::string GetRewardType() const override { return REWARD_TYPE; }
    std::optional<EventRewardParameter> GetEventRewardParameter() const override;
    void Purchase(const std::string& source, const std::string& subsource) override; // throws
};

class LivesReward : public Reward
{
public:
    static constexpr const char* REWARD_TYPE = "LivesReward";
    // Declared here because the class derives from Reward directly; SameAsInternal compares it.
    int Quantity = 0;
    FIELDS(Quantity)

    std::string GetRewardType() const override { return REWARD_TYPE; }
    std::optional<EventRewardParameter> GetEventRewardParameter() const override;
    bool SameAsInternal(const Reward& other) const override;
    void Purchase(const std::string& source, const std::string& subsource) override;
};

class InfiniteLivesReward : public Reward
{
public:
    static constexpr const char* REWARD_TYPE = "InfiniteLivesReward";
    // Compared as a whole, but shown and handed out in whole minutes: the cast in GetMinutes drops
    // a fraction, so 1.5 minutes count as 1.
    SerializableTimeSpan TimeSpan;
    FIELDS(TimeSpan)

    int GetMinutes() const { return static_cast<int>(TimeSpan.GetTotalMinutes()); }

    std::string GetRewardType() const override { return REWARD_TYPE; }
    std::optional<EventRewardParameter> GetEventRewardParameter() const override;
    bool SameAsInternal(const Reward& other) const override;
    void Purchase(const std::string& source, const std::string& subsource) override;
};

enum class ChestType
{
    NONE,
    TIER_1,
    TIER_2,
    TIER_3
};
// Lists the enumerators once more; a new tier has to be added in both places.
NAMES(ChestType, NONE, TIER_1, TIER_2, TIER_3)

class ChestReward : public Reward
{
public:
    static constexpr const char* REWARD_TYPE = "ChestReward";

    ChestReward() = default;
    ChestReward(ChestType chestType, Rewards includedRewards);

    std::string GetRewardType() const override { return REWARD_TYPE; }
    // Empty, as one parameter holds one type and one quantity, and a chest may hold several
    // rewards.
    std::optional<EventRewardParameter> GetEventRewardParameter() const override { return {}; }
    // Two chests count as different even with the same contents, and a chest does not equal
    // itself.
    bool SameAsInternal(const Reward&) const override { return false; }
    void Purchase(const std::string& source, const std::string& subsource) override;

private:
    ChestType _chestType = ChestType::NONE;
    // Shared pointers, so copies of a chest refer to the same reward objects.
    Rewards _includedRewards;

    FIELDS(_chestType, _includedRewards)
};
}
