/*
 * Fills the streak dialog each time it opens: the bar, the button and the two totals. Pressing
 * play hides it before handing over.
 */
#include "WinStreakOverviewDialogController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/Button.h"
#include "WinStreakBar.h"
#include "WinStreakCTAButton.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::WinStreakOverviewDialogController)

namespace Common
{
void WinStreakOverviewDialogController::OpenDialog()
{
    BasePopupDialogController::OpenDialog();
    // No dialog is passed to hide behind the description. From the menu both ends are equal, so
    // the bar stands still.
    if (_winStreakProgressBar)
        _winStreakProgressBar->InitFromMainMenu(true, nullptr, true);
    // False shows the full total, without counting up.
    if (_winStreakCTA)
        _winStreakCTA->Init(false, {});
    if (!ProgressionHandler::Exists())
        return;
    Write(_currentStreakText, ProgressionHandler::Instance()->GetTotalWinStreak());
    Write(_allTimeStreakText, ProgressionHandler::Instance()->GetProfileStatValue(ProfileStatType::BEST_WIN_STREAK));
}

void WinStreakOverviewDialogController::OnPlayButtonPress()
{
    HideDialog();
    OnOpenDialog();
}
}
