/*
 * Leads the player through the panels that stand before quitting. Each press looks for a later
 * state whose panels agree to be displayed, and when there is none the quit callback runs.
 * _viewPanelState remembers the step reached, and OnOpen sets the sequence back to the lives
 * panel.
 */
#include "QuitPanelController.h"

#include "InGameSettingsMenuController.h"
#include "game/common/modes/GameModeRuntimeManager.h"

REGISTER_COMPONENT(Common::QuitPanelController)

namespace Common
{
void QuitPanelController::OnOpen()
{
    GetObject().SetActive(true);
    ChangeToPanel(ViewPanelState::LIVES);
}

bool QuitPanelController::ChangeToPanel(ViewPanelState targetState)
{
    bool isListed = false;
    // The first pass only asks. Panels are switched in the second one, so a refusal leaves the
    // shown panel in place.
    for (const ViewPanelInfo& info : _viewPanelInfos)
    {
        if (info.ViewPanelState != targetState)
            continue;
        isListed = true;
        if (!info.InfoPanel->DoDisplay())
            return false;
    }
    // A state that no entry of the list names counts as having nothing to show.
    if (!isListed)
        return false;

    _viewPanelState = targetState;
    for (const ViewPanelInfo& info : _viewPanelInfos)
        if (info.ViewPanelState == targetState)
            info.InfoPanel->Show();
        else
            info.InfoPanel->Hide();
    return true;
}

void QuitPanelController::OnQuitClick()
{
    if (_viewPanelState == ViewPanelState::NONE)
        return;
    if (_viewPanelState == ViewPanelState::QUIT)
        return Quit();
    // The comparison follows the order of the enum, so the panels only go forwards: one that was
    // passed over isn't tried again until the dialog is reopened.
    for (const ViewPanelState next :
         {ViewPanelState::WIN_STREAK, ViewPanelState::EVENT_PROGRESS, ViewPanelState::EVENT_REWARD})
        if (next > _viewPanelState && ChangeToPanel(next))
            return;
    _viewPanelState = ViewPanelState::QUIT;
    Quit();
}

void QuitPanelController::Quit()
{
    using Modes = CoreKit::GameModeRuntimeManager;
    const Ref<CoreKit::GameModeInterface> mode = Modes::PeekMode();
    // Taken before the callback runs, so that the analytics are sent only if this very call made
    // the mode leave.
    const bool wasLeaving = mode && Modes::IsLeaving(*mode);
    const Action<> quit = _quitCallback; // it may reopen these panels
    quit();
    // Where a level that is lost anyway is given up, the player stays in it.
    if (mode && !wasLeaving && Modes::IsLeaving(*mode))
        mode->SendLevelQuitAnalytics();
}

void QuitPanelController::OnCloseClick()
{
    _closeCallback();
    if (InGameSettingsMenuController::Instance)
        InGameSettingsMenuController::Instance->OnCloseSettings();
}
}
