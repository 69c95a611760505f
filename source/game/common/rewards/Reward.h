#pragma once

#include "EventRewardParameter.h"

#include "game/common/json/SubclassConverter.h"

#include <memory>
#include <optional>

namespace Common
{
// Something that the player can get, as authored settings describe it. It can hand itself out.
class Reward
{
public:
    virtual ~Reward() = default;

    virtual std::string GetRewardType() const = 0;
    // What events and dialogs call it; none for a chest, which is several.
    virtual std::optional<EventRewardParameter> GetEventRewardParameter() const = 0;
    virtual bool SameAsInternal(const Reward& other) const = 0; // of the same type
    virtual bool CanPurchase() const { return true; }
    virtual void Purchase(const std::string& source, const std::string& subsource) = 0;
    virtual std::string GetName() const { return "Unknown"; }
    virtual bool IsCollected() const { return false; }
    virtual int GetFilterCatetory() const { return 0; }

    bool SameAs(const Reward& other) const { return GetRewardType() == other.GetRewardType() && SameAsInternal(other); }
};
using Rewards = std::vector<std::shared_ptr<Reward>>;

class QuantityReward : public Reward
{
public:
    int Quantity = 0;
    FIELDS(Quantity)

    bool SameAsInternal(const Reward& other) const override
    {
        return Quantity == static_cast<const QuantityReward&>(other).Quantity;
    }
};
}
