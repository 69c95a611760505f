/*
 * Marks the banner of the reached streak and wires the buttons to the caller's close action. Each
 * Init adds handlers, so it should run once per dialog.
 */
#include "WinStreakDescriptionDialog.h"

#include "engine/interface/Button.h"
#include "game/common/ui/Parts.h"

#include <algorithm>

REGISTER_COMPONENT(Common::WinStreakDescriptionDialog)
REGISTER_COMPONENT(Common::WinStreakAlternateDescriptionDialog)

namespace Common
{
void WinStreakDescriptionDialog::Init(int currStreak, const Action<>& onCloseAction)
{
    // With four banners, streak 2 shows index 1 and streak 6 shows index 3; streak 0 gives -1,
    // which matches none.
    const int reached = std::min(currStreak, static_cast<int>(_activeBanners.size()));
    for (int index = 0; index < static_cast<int>(_activeBanners.size()); ++index)
        Show(_activeBanners[index], index == reached - 1);
    if (_playButton)
        _playButton->OnClick.Add(this, [onCloseAction] { onCloseAction(); });
    for (const Ref<Button>& button : _closeButtons)
        button->OnClick.Add(this, [onCloseAction] { onCloseAction(); });
}

void WinStreakAlternateDescriptionDialog::Init(int, const Action<>& onCloseAction)
{
    for (const Ref<Button>& button : _closeButtons)
        button->OnClick.Add(this, [onCloseAction] { onCloseAction(); });
}
}
