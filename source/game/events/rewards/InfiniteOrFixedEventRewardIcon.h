#pragma once

#include "BaseEventRewardIcon.h"

class Text;

namespace Common
{
// A number of something, or something for a time.
class InfiniteOrFixedEventRewardIcon : public BaseEventRewardIcon
{
public:
    void SetIcon(const EventRewardParameter& reward, bool showText) override;
    void SetTextPosition(TextPosition textPosition) override;

    // Counting up; never beyond what the reward holds.
    void SetRewardQuantityDisplay(int quantity);
    void IncrementDisplayedQuantity(int amount) { SetRewardQuantityDisplay(_displayedQuantity + amount); }

    // "45m", "2h"
    static std::string FormatMinutes(int minutes);

private:
    Ref<Object> _fixedRewardParent;
    Ref<Text> _fixedRewardText;
    Ref<Object> _infiniteRewardParent;
    Ref<Text> _infiniteRewardText;
    bool _rewardTypeIsInfinite = false;
    int _displayedQuantity = 0;

    static void AlignWithTop(Rectangle& rectangle);

    FIELDS_OF(BaseEventRewardIcon, _fixedRewardParent, _fixedRewardText, _infiniteRewardParent, _infiniteRewardText)
    WATCH(_displayedQuantity)
};
}
