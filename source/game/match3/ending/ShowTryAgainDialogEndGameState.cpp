/*
 * Shows the retry dialog after a loss, filled with the status of each goal. Retrying hides the end
 * game and reloads the level, while giving up starts the level music and completes the sequence.
 */
#include "ShowTryAgainDialogEndGameState.h"

#include "EndGameManager.h"
#include "TryAgainDialog.h"

#include "game/common/sound/SoundManager.h"
#include "game/match3/session/GameModeBase.h"

REGISTER_COMPONENT(Match3::ShowTryAgainDialogEndGameState)

namespace Match3
{
void ShowTryAgainDialogEndGameState::OnEnter()
{
    SoundManager::SoundManager::TryPlay(_sfx);
    OpenDialog();
}

void ShowTryAgainDialogEndGameState::ShowResult(const Action<>& tryAgain, const Action<>& cancel)
{
    // Casting to a reference throws std::bad_cast if the dialog is not a TryAgainDialog.
    auto& dialog = dynamic_cast<TryAgainDialog&>(*_dialog);
    dialog.ShowGoals(GameModeBase::Instance->GetGoalsWithStatus());
    dialog.Show(tryAgain, cancel);
}

void ShowTryAgainDialogEndGameState::Reload()
{
    GetInParents<EndGameManager>()->Hide();
    GetMode().ReloadGame();
}

void ShowTryAgainDialogEndGameState::OnEndGame()
{
    PlayLevelMusic();
    GetInParents<EndGameManager>()->OnComplete();
}
}
