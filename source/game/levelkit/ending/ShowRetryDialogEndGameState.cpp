/*
 * Shows how a lost level went and passes the player's choice to the mode, as a reload or a return
 * to the menu. It also reports lost lives to analytics, if there is a manager for them.
 */
#include "ShowRetryDialogEndGameState.h"

#include "TryAgainDialog.h"

#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/modes/GameModeInterface.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/sound/SoundManager.h"

REGISTER_COMPONENT(ShowRetryDialogEndGameState)

void ShowRetryDialogEndGameState::OnEnter()
{
    // The sound belongs to the first opening; coming back to an existing dialog is silent.
    if (!_dialog)
        SoundManager::SoundManager::TryPlay(_sfx);
    OpenDialog();
}

void ShowRetryDialogEndGameState::ShowResult(const Action<>& tryAgain, const Action<>& cancel)
{
    // The dialog must be a TryAgainDialog, since a failed cast of a reference throws
    // std::bad_cast.
    dynamic_cast<TryAgainDialog&>(*_dialog).Show(tryAgain, cancel, GoalDescriptions);
}

void ShowRetryDialogEndGameState::Reload()
{
    GetMode().ReloadGame();
}

void ShowRetryDialogEndGameState::OnEndGame()
{
    PlayLevelMusic();
    GetMode().RequestQuitToMenu();
}

void ShowRetryDialogEndGameState::ReportLife(Common::ProgressionHandler& player)
{
    const std::string mode = GetMode().GetGameName();
    if (Common::AnalyticsManager::Instance)
        Common::AnalyticsManager::Instance->SendLifeLost(mode, GetMode().GetCurrentLevel(mode), player.GetNumLives());
}

void ShowRetryDialogEndGameState::ReportNoLives(Common::ProgressionHandler& player)
{
    // Losing the last life is also a lost life, so both events are sent, this one first.
    ReportLife(player);
    const std::string mode = GetMode().GetGameName();
    if (Common::AnalyticsManager::Instance)
        Common::AnalyticsManager::Instance->SendOutOfLives(mode, GetMode().GetCurrentLevel(mode));
}
