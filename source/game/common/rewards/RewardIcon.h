/*
 * Ties each icon component to the one reward class that it can show. RewardsManager compares
 * GetRewardType with the class of a reward, creates the matching template and passes the reward to
 * Init.
 */
#pragma once

#include "CommonRewards.h"
#include "engine/core/Vector.h"
#include "engine/world/Component.h"

#include <typeindex>

class Rectangle;
class Text;

// How each kind of reward looks.
namespace Common
{
class RewardIcon : public Component
{
public:
    virtual std::type_index GetRewardType() const = 0; // the class that it is for
    // Expects a reward of the class that GetRewardType names, since an icon may cast it without a
    // check.
    virtual void Init(const Reward& reward) = 0;

    void SetSize(Vector2 size);
    void SetPosition(Vector2 position);
    void SetParent(Object& parent); // and fills it

protected:
    // Filled by GetRectangle when first needed, so use that instead of reading this.
    Ref<Rectangle> _rectTransform;

    Rectangle& GetRectangle();

    FIELDS(_rectTransform)
};

class CoinsRewardIcon : public RewardIcon
{
public:
    std::type_index GetRewardType() const override { return typeid(CoinsReward); }
    void Init(const Reward& reward) override;

private:
    Ref<Text> _amountText;

    FIELDS_OF(RewardIcon, _amountText)
};

// These show their picture as it is.
template <class Shown>
class PlainRewardIcon : public RewardIcon
{
public:
    std::type_index GetRewardType() const override { return typeid(Shown); }
    void Init(const Reward&) override {}
};
// Empty, but a class of its own, so that it can be registered as a component under its own name.
class ChestRewardIcon : public PlainRewardIcon<ChestReward>
{
};
class LivesRewardIcon : public PlainRewardIcon<LivesReward>
{
};
class InfiniteLivesRewardIcon : public PlainRewardIcon<InfiniteLivesReward>
{
};
}

namespace Match3
{
class ExtraMaxLivesRewardIcon : public Common::PlainRewardIcon<Common::ExtraMaxLivesReward>
{
};
}
