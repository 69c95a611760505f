/*
 * Declares a reward icon with a text for a reward that lasts a time, and the object belonging to
 * it.
 */
#pragma once

#include "BaseEventRewardIcon.h"

class Text;

namespace Common
{
// Double rewards for a time.
class MultiplierEventRewardIcon : public BaseEventRewardIcon
{
public:
    void SetIcon(const EventRewardParameter& reward, bool showText) override;

private:
    Ref<Object> _infiniteRewardParent;
    Ref<Text> _infiniteRewardText;

    FIELDS_OF(BaseEventRewardIcon, _infiniteRewardParent, _infiniteRewardText)
};
}
