/*
 * Shows a reward either as a count or as a duration. SetIcon stores the reward and picks which of
 * two parent objects is visible; SetRewardQuantityDisplay then writes into the matching text and
 * can be called again to count up. It relies on the stored reward for the limit and the format, so
 * SetIcon has to come first.
 */
#include "InfiniteOrFixedEventRewardIcon.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/particles/QuorvUIParticle.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/menu/rewards/FlyToTargetUI.h"

#include <algorithm>

REGISTER_COMPONENT(Common::InfiniteOrFixedEventRewardIcon)

namespace Common
{
void InfiniteOrFixedEventRewardIcon::SetIcon(const EventRewardParameter& reward, bool showText)
{
    RewardParameters = reward;
    _rewardTypeIsInfinite = reward.RewardTypeIsInfinite();
    Show(_fixedRewardParent, showText && !_rewardTypeIsInfinite);
    Show(_infiniteRewardParent, showText && _rewardTypeIsInfinite);
    // With the text hidden, the displayed quantity is left at its former value, which is 0 on a
    // new icon.
    if (showText)
        SetRewardQuantityDisplay(reward.RewardQuantity);
}

void InfiniteOrFixedEventRewardIcon::SetRewardQuantityDisplay(int quantity)
{
    // Caps the count from above only: with a reward of 50 and 45 displayed, an increment of 10
    // gives 50, not 55.
    _displayedQuantity = std::min(quantity, RewardParameters.RewardQuantity);
    if (_rewardTypeIsInfinite)
        Write(_infiniteRewardText, FormatMinutes(_displayedQuantity));
    else if (RewardParameters.EventReward == EventRewardType::Coins)
        Write(_fixedRewardText, Texts::Number(_displayedQuantity));
    else
        Write(_fixedRewardText, "x" + Texts::Number(_displayedQuantity));
}

std::string InfiniteOrFixedEventRewardIcon::FormatMinutes(int minutes)
{
    // Empty below one hour, which also tells the lines below to leave out the space. So 45 gives
    // only minutes, 120 only hours, 90 gives 1 hour, a space and 30 minutes, and 0 gives 0
    // minutes.
    const std::string hours = minutes < 60 ? "" : std::to_string(minutes / 60) + Texts::Get("rewards", "Hours");
    if (!hours.empty() && minutes % 60 == 0)
        return hours;
    return hours + (hours.empty() ? "" : " ") + std::to_string(minutes % 60) + Texts::Get("rewards", "Minutes");
}

void InfiniteOrFixedEventRewardIcon::SetTextPosition(TextPosition textPosition)
{
    if (textPosition != TextPosition::TOP)
        return;
    for (Object* text : {_fixedRewardParent.Get(), _infiniteRewardParent.Get()})
        if (text)
            AlignWithTop(*text->GetRectangle());
}

void InfiniteOrFixedEventRewardIcon::AlignWithTop(Rectangle& rectangle)
{
    constexpr float Gap = 10;
    // Pivot and anchors must both move to the top, so that the negative offset puts the text's
    // upper edge 10 below that of its parent. The horizontal values stay.
    rectangle.SetPivot({rectangle.GetPivot().X, 1});
    rectangle.SetAnchors({rectangle.GetAnchorMin().X, 1}, {rectangle.GetAnchorMax().X, 1});
    rectangle.SetAnchoredPosition({rectangle.GetAnchoredPosition().X, -Gap});
}
}
