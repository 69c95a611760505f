#pragma once

#include "WinStreakBar.h"

namespace Common
{
// Beside the bar stands the gift that the streak has earned: one picture for each length, the first for none.
class WinStreakProgressBarUI : public WinStreakBar
{
private:
    Ref<Object> _giftGraphicsParent;

    int GetMaximum() const override;
    void ShowStreak(bool isFromGame) override;
    void ShowReachedStreak() override;
    void InitDescription(Object& description) override;

    FIELDS_OF(WinStreakBar, _giftGraphicsParent)
};
}
