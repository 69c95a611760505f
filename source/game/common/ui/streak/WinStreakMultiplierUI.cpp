/*
 * Switches one glow object; OnStarted resets it to _alwaysShowGlow, so without that flag a
 * ShowGlow call has to come after the start to last.
 */
#include "WinStreakMultiplierUI.h"

#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::WinStreakMultiplierUI)

namespace Common
{
void WinStreakMultiplierUI::OnStarted()
{
    SetupGlow();
}

void WinStreakMultiplierUI::SetupGlow()
{
    Show(_activeGlow, _alwaysShowGlow);
}

void WinStreakMultiplierUI::ShowGlow()
{
    Show(_activeGlow, true);
}

void WinStreakMultiplierUI::HideGlow()
{
    Show(_activeGlow, false);
}
}
