/*
 * Moves each half of the marker under this step, leaving a half where it is if its parent is
 * unset.
 */
#include "WinStreakAlternateStepUI.h"

REGISTER_COMPONENT(Common::WinStreakAlternateStepUI)

namespace Common
{
void WinStreakAlternateStepUI::MarkAsCurrent(Object* background, Object* foreground)
{
    if (background && MarkerBackgroundParent)
        background->SetParent(MarkerBackgroundParent, false);
    if (foreground && MarkerForegroundParent)
        foreground->SetParent(MarkerForegroundParent, false);
}
}
