/*
 * Places reward icons in the interface and writes the amount of coins. Placement goes through one
 * rectangle, which is looked up on first use and then kept.
 */
#include "RewardIcon.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/Text.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::CoinsRewardIcon)
REGISTER_COMPONENT(Common::ChestRewardIcon)
REGISTER_COMPONENT(Common::LivesRewardIcon)
REGISTER_COMPONENT(Common::InfiniteLivesRewardIcon)
REGISTER_COMPONENT(Match3::ExtraMaxLivesRewardIcon)

namespace Common
{
Rectangle& RewardIcon::GetRectangle()
{
    if (!_rectTransform)
        _rectTransform = Get<Rectangle>();
    return *_rectTransform;
}

void RewardIcon::SetSize(Vector2 size)
{
    GetRectangle().SetSizeDelta(size);
}

void RewardIcon::SetPosition(Vector2 position)
{
    GetRectangle().SetAnchoredPosition(position);
}

void RewardIcon::SetParent(Object& parent)
{
    GetObject().SetParent(&parent);
    // Comes after the new parent is set, as that is what the icon has to fill.
    GetRectangle().Stretch();
    GetObject().SetLocalScale(1);
}

void CoinsRewardIcon::Init(const Reward& reward)
{
    // The cast is unchecked, so the reward must be a CoinsReward; RewardsManager compares the
    // classes before it calls Init.
    Write(_amountText, static_cast<const CoinsReward&>(reward).Quantity);
}
}
