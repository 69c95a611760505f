/*
 * Picks the picture and both numbers once, at creation.
 */
#include "WinStreakProgressDisplayUI.h"

#include "engine/interface/Text.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"

#include <algorithm>

REGISTER_COMPONENT(Common::WinStreakProgressDisplayUI)

namespace Common
{
void WinStreakProgressDisplayUI::OnCreated()
{
    // Without pictures the clamp below would have an upper bound of -1.
    if (_displays.empty())
        return;
    const int last = static_cast<int>(_displays.size()) - 1;
    // With four pictures, streak 1 leaves 2 to go; streak 5 becomes 3 and leaves 0.
    const int streak =
        std::clamp(ProgressionHandler::Exists() ? ProgressionHandler::Instance()->GetBonusWinStreak() : 0, 0, last);
    Write(_streakNumber, streak);
    Write(_countDownNumber, last - streak);
    // One picture may stand for several lengths.
    for (const Ref<Object>& display : _displays)
        Show(display, display == _displays[streak]);
}
}
