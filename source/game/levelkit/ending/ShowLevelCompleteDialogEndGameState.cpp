/*
 * Darkens the screen and opens the level complete dialog under the mode's game name. When the
 * dialog is complete, the level music starts and the mode is asked to quit to the menu.
 */
#include "ShowLevelCompleteDialogEndGameState.h"

#include "EndGameManager.h"

#include "game/match3/ending/LevelCompleteDialog.h"

REGISTER_COMPONENT(ShowLevelCompleteDialogEndGameState)

void ShowLevelCompleteDialogEndGameState::OnEnter()
{
    GetInParents<EndGameManager>()->ShowDarkenScreen();
    auto* dialog = Object::Create(*_levelCompleteDialogPrefab).Get<Match3::LevelCompleteDialog>();
    dialog->SetCompleteCallback(To(this, &ShowLevelCompleteDialogEndGameState::OnDialogComplete));
    dialog->OpenDialog(GetMode().GetGameName());
}

void ShowLevelCompleteDialogEndGameState::OnDialogComplete()
{
    PlayLevelMusic();
    GetMode().RequestQuitToMenu();
}
