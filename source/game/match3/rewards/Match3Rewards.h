/*
 * Defines the rewards as plain data plus the operations to compare them, pay them out and describe
 * them to events. A reward carries its item as an enum value and its amount as a count or a time
 * span. REWARD_TYPE is the name it reports and is registered under.
 */
#pragma once

#include "game/common/rewards/Reward.h"
#include "game/common/utilities/SerializableTimeSpan.h"

// The rewards of match-3: its boosters, for a number or a time, and its powerups.
namespace Match3
{
// The numbers are those of the inventory.
enum class BoostType
{
    NONE,
    ROCKET,
    BOMB,
    DISCO_BALL
};
NAMES(BoostType, NONE, ROCKET, BOMB, DISCO_BALL)

enum class PowerupType
{
    // The number becomes part of the key under which the count is stored, HAMMER 1 up to SHUFFLE
    // 4, so a new kind goes at the end.
    NONE,
    HAMMER,
    HORIZONTAL_SWEEPER,
    VERTICAL_SWEEPER,
    SHUFFLE
};
NAMES(PowerupType, NONE, HAMMER, HORIZONTAL_SWEEPER, VERTICAL_SWEEPER, SHUFFLE)

class BoostReward : public Common::QuantityReward
{
public:
    static constexpr const char* REWARD_TYPE = "BoostReward";
    // The field hides the enum of the same name inside the class, hence the Match3:: in front of
    // the type.
    Match3::BoostType BoostType = Match3::BoostType::NONE;
    FIELDS_OF(QuantityReward, BoostType)

    std::string GetRewardType() const override { return REWARD_TYPE; }
    std::optional<Common::EventRewardParameter> GetEventRewardParameter() const override;
    bool SameAsInternal(const Reward& other) const override;
    void Purchase(const std::string& source, const std::string& subsource) override;
};

class InfiniteBoostReward : public Common::Reward
{
public:
    static constexpr const char* REWARD_TYPE = "InfiniteBoostReward";
    Match3::BoostType BoostType = Match3::BoostType::NONE;
    // GetMinutes cuts off the fraction: a span of 1.5 minutes is granted as 1, and one under a
    // minute as 0.
    SerializableTimeSpan TimeSpan;
    FIELDS(BoostType, TimeSpan)

    int GetMinutes() const { return static_cast<int>(TimeSpan.GetTotalMinutes()); }

    std::string GetRewardType() const override { return REWARD_TYPE; }
    std::optional<Common::EventRewardParameter> GetEventRewardParameter() const override;
    bool SameAsInternal(const Reward& other) const override;
    void Purchase(const std::string& source, const std::string& subsource) override;
};

// Hands out one, whatever its quantity says.
class PowerupReward : public Common::Reward
{
public:
    static constexpr const char* REWARD_TYPE = "PowerupReward";
    Match3::PowerupType PowerupType = Match3::PowerupType::NONE;
    int Quantity = 0;
    FIELDS(PowerupType, Quantity)

    std::string GetRewardType() const override { return REWARD_TYPE; }
    std::optional<Common::EventRewardParameter> GetEventRewardParameter() const override;
    bool SameAsInternal(const Reward& other) const override;
    void Purchase(const std::string& source, const std::string& subsource) override;
};
}
