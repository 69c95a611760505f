#include "ShowContinueDialogEndGameState.h"

#include "EndGameManager.h"
#include "ShowRetryDialogEndGameState.h"

#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/level/ContinueDialog.h"
#include "game/levelkit/powerups/InGamePowerups.h"

REGISTER_COMPONENT(ShowContinueDialogEndGameState)

void ShowContinueDialogEndGameState::OnEnter()
{
    GetMode().SendLevelContinueDialogShownAnalytics();
    if (_dialog)
        return OpenDialog();
    GetInParents<EndGameManager>()->ShowDarkenScreen();
    CreateDialog(USUAL_PRICE, _sfx);
}

void ShowContinueDialogEndGameState::OnEndGame()
{
    _dialog->DestroyDialog(false);
    _stateMachine->SetState<ShowRetryDialogEndGameState>();
}

void ShowContinueDialogEndGameState::DoContinue()
{
    CloseAll();
    PlayLevelMusic();
    CoreKit::GameModeInterface& mode = GetMode();
    GetInParents<EndGameManager>()->GetObject().Destroy(); // before play goes on: the level may end again
    if (InGamePowerups::Instance)
        InGamePowerups::Instance->Open();
    mode.AddMovesRemaining(MOVES_TO_RESTORE);
    if (Common::AnalyticsManager::Instance && Common::ProgressionHandler::Exists())
        Common::AnalyticsManager::Instance->SendLevelContinue(
            mode.GetGameName(), Common::ProgressionHandler::Instance()->GetLevelsCompleted(mode.GetGameName()));
}
