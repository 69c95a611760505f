/*
 * Declares a reward icon whose one part of its own is the text for the amount.
 */
#pragma once

#include "BaseEventRewardIcon.h"

class Text;

namespace Common
{
// Money of the companion game.
class GreenCashEventRewardIcon : public BaseEventRewardIcon
{
public:
    void SetIcon(const EventRewardParameter& reward, bool showText) override;

private:
    Ref<Text> _amountText;

    FIELDS_OF(BaseEventRewardIcon, _amountText)
};
}
