/*
 * Fills an icon that shows a plain amount, writing the text only when it is to be seen.
 */
#include "GreenCashEventRewardIcon.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/particles/QuorvUIParticle.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/menu/rewards/FlyToTargetUI.h"

REGISTER_COMPONENT(Common::GreenCashEventRewardIcon)

void Common::GreenCashEventRewardIcon::SetIcon(const EventRewardParameter& reward, bool showText)
{
    // Kept even when the text is hidden, since RewardFlight reads the type and quantity from here.
    RewardParameters = reward;
    Show(_amountText, showText);
    if (showText)
        Write(_amountText, reward.RewardQuantity);
}
