/*
 * Offers more moves before the level counts as lost. Declining reports the loss and leads to the
 * retry dialog; continuing closes everything, removes the manager and gives the mode its moves.
 */
#include "ShowContinueDialogEndGameState.h"

#include "EndGameManager.h"
#include "ShowRetryDialogEndGameState.h"

#include "game/levelframe/ContinueDialog.h"

REGISTER_COMPONENT(ShowContinueDialogEndGameState)

void ShowContinueDialogEndGameState::OnEnter()
{
    GetMode().SendLevelContinueDialogShownAnalytics();
    // On a later entry the dialog still exists and is only opened again.
    if (_dialog)
        return OpenDialog();
    GetInParents<EndGameManager>()->ShowDarkenScreen();
    CreateDialog(USUAL_PRICE, _sfx);
}

void ShowContinueDialogEndGameState::OnEndGame()
{
    GetMode().SendLevelLostAnalytics();
    _dialog->DestroyDialog();
    _stateMachine->SetState<ShowRetryDialogEndGameState>();
}

void ShowContinueDialogEndGameState::DoContinue()
{
    CloseAll();
    PlayLevelMusic();
    // Taken before the manager is destroyed, as the calls after that still need it.
    CoreKit::GameModeInterface& mode = GetMode();
    GetInParents<EndGameManager>()->GetObject().Destroy(); // before play goes on: the level may end again
    mode.AddMovesRemaining(MOVES_TO_RESTORE);
    mode.SendLevelContinuedAnalytics();
}
