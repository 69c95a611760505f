/*
 * Merges the rewards to be shown by kind and leaves out the extra lives, before the base class
 * sets up the view.
 */
#include "SeasonPassEventRewardDialog.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/events/rewards/BaseEventRewardIcon.h"

REGISTER_COMPONENT(Common::SeasonPassEventRewardDialog)

namespace Common
{
void SeasonPassEventRewardDialog::SetUpRewards()
{
    EventRewards sums;
    AddUp(sums, _rewards);
    // Affects the display only; GiveRewards has paid before.
    std::erase_if(sums, [](const auto& reward) { return reward.EventReward == EventRewardType::ExtraMaxLives; });
    _rewards = std::move(sums);
    EventRewardDialog::SetUpRewards();
}
}
