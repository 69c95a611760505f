#include "GameModeInterface.h"

#include "GameModeRuntimeManager.h"

namespace CoreKit
{
void GameModeInterface::OnCreated()
{
    AwakenMode();
    GameModeRuntimeManager::PushMode(this);
}

void GameModeInterface::OnDestroyed()
{
    GameModeRuntimeManager::PopMode(this);
}

void GameModeInterface::RequestQuitToMenu()
{
    GameModeRuntimeManager::ExitToMenu(this);
}

int GameModeInterface::GetCurrentLevel(const std::string&)
{
    return 1;
}

void GameModeInterface::SendLevelStartAnalytics() {}
void GameModeInterface::SendLevelCompleteAnalytics() {}
void GameModeInterface::SendLevelLostAnalytics() {}
void GameModeInterface::SendLevelContinueDialogShownAnalytics() {}
void GameModeInterface::SendLevelContinuedAnalytics() {}
void GameModeInterface::SendLevelRetryAnalytics() {}
void GameModeInterface::SendLevelQuitAnalytics() {}
}
