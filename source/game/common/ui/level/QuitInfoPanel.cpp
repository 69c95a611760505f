/*
 * Decides which losses are shown to a player who is leaving a level, and fills in their panels.
 * DoDisplay() comes first and Show() after it, an order that the win streak panel depends on. A
 * list does the same with its own panels and so acts as a single panel towards its owner.
 */
#include "QuitInfoPanel.h"

#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/dialogs/IAPDialogsController.h"

#include <algorithm>

REGISTER_COMPONENT(Common::QuitInfoPanel)
REGISTER_COMPONENT(Common::LivesQuitInfoPanel)
REGISTER_COMPONENT(Common::QuitInfoPanelList)
REGISTER_COMPONENT(Common::WinStreakQuitInfoPanel)

namespace Common
{
void LivesQuitInfoPanel::OnCreated()
{
    if (IAPDialogsController::Instance) // infinite lives may be bought meanwhile
        IAPDialogsController::Instance->UpdateStoreHUD.Add(this, &LivesQuitInfoPanel::ShowLife);
}

void LivesQuitInfoPanel::Show()
{
    QuitInfoPanel::Show();
    ShowLife();
}

void LivesQuitInfoPanel::ShowLife()
{
    // Without a handler the limited panel shows.
    const bool hasInfinite = ProgressionHandler::Exists() && !ProgressionHandler::Instance()->HasInfiniteTimeExpired(
                                                                 StatDescriptions::INFINITE_LIVES_END_TIME);
    Common::Show(_infiniteLifePanel, hasInfinite);
    Common::Show(_limitedLifePanel, !hasInfinite);
}

bool QuitInfoPanelList::DoDisplay()
{
    // Stops at the first panel with something to tell; later ones aren't asked here.
    return std::ranges::any_of(_infoPanels, [](const auto& panel) { return panel->DoDisplay(); });
}

void QuitInfoPanelList::Show()
{
    QuitInfoPanel::Show();
    bool isFull = false;
    // Each panel is asked again right before it shows, which also renews what DoDisplay() stores.
    // Once _showsOnlyFirst has let one through, the rest are hidden unasked.
    for (const Ref<QuitInfoPanel>& panel : _infoPanels)
        if (!isFull && panel->DoDisplay())
        {
            panel->Show();
            isFull = _showsOnlyFirst;
        }
        else
            panel->Hide();
    ShrinkToFit(GetObject());
}

bool WinStreakQuitInfoPanel::DoDisplay()
{
    _currWinStreak = 0;
    if (ProgressionHandler::Exists() && ProgressionHandler::Instance()->IsPlayingMatch3() &&
        !ProgressionHandler::Instance()->IsBonusWinStreakLocked(false))
        _currWinStreak = ProgressionHandler::Instance()->GetTempCachedBonusWinStreak();
    return _currWinStreak > 0;
}

void WinStreakQuitInfoPanel::Show()
{
    QuitInfoPanel::Show();
    // DoDisplay() has set the streak; a streak of 3 picks index 2.
    ShowOnlyChild(_winStreakGraphicTransform, _currWinStreak - 1);
}
}
