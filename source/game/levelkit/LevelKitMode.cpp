#include "LevelKitMode.h"

#include "game/common/scenes/LoadingManager.h"
#include "game/common/sound/SoundManager.h"
#include "game/levelkit/ending/EndGameManager.h"

Routine LevelKitMode::ShutdownAndUnload()
{
    co_await NextFrame{};
}

void LevelKitMode::ReloadGame()
{
    const std::string scene = GetGameName();
    if (Common::LoadingManager::Instance)
        Common::LoadingManager::Instance->SwapScenes(scene, scene, scene, false);
}

void LevelKitMode::SkipFanfare()
{
    if (_endGameManager)
        _endGameManager->SkipFanfare();
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->Stop("you_win");
}
