/*
 * Shows the gift for the streak before the level, then swaps it when the bar arrives.
 */
#include "WinStreakProgressBarUI.h"

#include "engine/interface/Text.h"
#include "engine/interface/Slider.h"
#include "WinStreakDescriptionDialog.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::WinStreakProgressBarUI)

namespace Common
{
int WinStreakProgressBarUI::GetMaximum() const
{
    // Seven pictures give a maximum of 6, as child 0 means no streak; no pictures give 0.
    return std::max(static_cast<int>(_giftGraphicsParent->GetChildren().size()) - 1, 0);
}

void WinStreakProgressBarUI::ShowStreak(bool)
{
    ShowOnlyChild(_giftGraphicsParent, _previousStreak);
}

void WinStreakProgressBarUI::ShowReachedStreak()
{
    ShowOnlyChild(_giftGraphicsParent, _currStreak);
}

void WinStreakProgressBarUI::InitDescription(Object& description)
{
    Action<> close;
    // The dialog's buttons lead back to the bar's OnCloseDescription.
    close.Add(this, &WinStreakProgressBarUI::OnCloseDescription);
    if (auto* dialog = description.Get<WinStreakDescriptionDialog>())
        dialog->Init(_currStreak, close);
}
}
