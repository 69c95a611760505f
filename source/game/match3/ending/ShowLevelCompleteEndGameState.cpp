/*
 * Closes a won level: it pays the reward on entry and opens a new dialog. Updates then do nothing,
 * and the dialog's complete callback starts the level music and tells the manager that the
 * sequence is over.
 */
#include "ShowLevelCompleteEndGameState.h"

#include "EndGameManager.h"
#include "LevelCompleteDialog.h"

#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/LevelGoalsUI.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::ShowLevelCompleteEndGameState)

namespace Match3
{
void ShowLevelCompleteEndGameState::OnEnter()
{
    _endGameManager->ShowDarkenScreen();
    // Paid before the dialog opens, so the payment does not depend on the callback.
    _endGameManager->PayReward();
    LevelGoalsUI::Instance->StandOut(true);

    GameModeBase& mode = *GameModeBase::Instance;
    auto* dialog = Object::Create(*mode.GameSettings->LevelCompleteDialogPrefab).Get<LevelCompleteDialog>();
    Action<> complete;
    complete.Add(this, &ShowLevelCompleteEndGameState::OnDialogComplete);
    dialog->SetCompleteCallback(complete);
    dialog->OpenDialog(mode.GetGameName());
}

void ShowLevelCompleteEndGameState::OnDialogComplete()
{
    PlayLevelMusic();
    _endGameManager->OnComplete();
}
}
