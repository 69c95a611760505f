/*
 * Keeps the reward and writes its single quantity into two texts, then shows or hides these
 * together with the sign-in text.
 */
#include "PravixPointsAndTierCreditsEventRewardIcon.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/particles/QuorvUIParticle.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/menu/rewards/FlyToTargetUI.h"

REGISTER_COMPONENT(PravixPointsAndTierCreditsEventRewardIcon)

void PravixPointsAndTierCreditsEventRewardIcon::SetIcon(const Common::EventRewardParameter& reward, bool showText)
{
    RewardParameters = reward;
    // A reward has one number for both kinds: a quantity of 50 writes 50 tier credits and 50
    // points.
    Common::Write(_tierCredits, reward.RewardQuantity);
    Common::Write(_pravixPoints, reward.RewardQuantity);
    // Hiding comes after writing, so the amounts are right even if something shows the texts
    // later.
    for (Text* const text : std::initializer_list<Text*>{_tierCredits, _pravixPoints, _signInText})
        Common::Show(text, showText);
}
