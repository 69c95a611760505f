/*
 * Leads a leaving player through the panels of what is lost, one kind per click, before the quit
 * callback runs. OnOpen() starts at LIVES, and OnQuitClick() moves on to the next kind that has
 * something to tell. When none is left, the click quits.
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
    // Every panel of the kind has to agree before anything is switched, so a refusal leaves the
    // current panels and state as they are.
    for (const ViewPanelInfo& info : _viewPanelInfos)
    {
        if (info.ViewPanelState != targetState)
            continue;
        isListed = true;
        if (!info.InfoPanel->DoDisplay())
            return false;
    }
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
    {
        Quit();
        if (CoreKit::GameModeInterface* mode = CoreKit::GameModeRuntimeManager::PeekMode())
            mode->SendLevelQuitAnalytics();
        return;
    }
    // Goes by the order of the enum: from WIN_STREAK only the two event kinds are tried.
    for (const ViewPanelState next :
         {ViewPanelState::WIN_STREAK, ViewPanelState::EVENT_PROGRESS, ViewPanelState::EVENT_REWARD})
        if (next > _viewPanelState && ChangeToPanel(next))
            return;
    // Set before the callback, which may reopen the panels; set afterwards, it would overwrite the
    // LIVES of the new round.
    _viewPanelState = ViewPanelState::QUIT;
    Quit();
}

void QuitPanelController::Quit()
{
    const Action<> quit = _quitCallback; // it may reopen these panels
    quit();
}

void QuitPanelController::OnCloseClick()
{
    _closeCallback();
    if (InGameSettingsMenuController::Instance)
        InGameSettingsMenuController::Instance->OnCloseSettings();
}
}
