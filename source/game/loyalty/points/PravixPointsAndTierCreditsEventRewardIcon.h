#pragma once

#include "game/events/rewards/BaseEventRewardIcon.h"

class Text;

// A reward of loyalty points, with as many tier credits.
class PravixPointsAndTierCreditsEventRewardIcon : public Common::BaseEventRewardIcon
{
public:
    void SetIcon(const Common::EventRewardParameter& reward, bool showText) override;

private:
    Ref<Text> _tierCredits;
    Ref<Text> _pravixPoints;
    Ref<Text> _signInText; // only members can have it

    FIELDS_OF(BaseEventRewardIcon, _tierCredits, _pravixPoints, _signInText)
};
