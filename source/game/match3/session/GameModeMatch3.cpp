#include "GameModeMatch3.h"

#include "game/common/config/ABTesting_LevelData.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/LevelConfigFile.h"

REGISTER_COMPONENT(Match3::GameModeMatch3)

namespace Match3
{
Routine GameModeMatch3::LoadAndInitialize()
{
    Instance = this;
    return BoardGameMode::LoadAndInitialize();
}

std::shared_ptr<LevelConfigFile> GameModeMatch3::LoadConfig()
{
    auto& runtime = *CoreKit::GameModeRuntimeManager::Instance;
    if (Common::ProgressionHandler::Exists())
    {
        Common::ProgressionHandler& progression = *Common::ProgressionHandler::Instance();
        _levelIndex =
            runtime.CustomLevelIndex > 0 ? runtime.CustomLevelIndex : progression.GetLevelsCompleted(GAME_MODE) + 1;
        _inRandomMode = IsRandomMode();
        if (_inRandomMode)
            _levelIndex = progression.GetRandomLevel();
    }
    auto config = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GAME_MODE, _levelIndex,
                                                                      runtime.GameModeVariant.value_or(""));
    if (config)
        config->TotalMoves = ABTesting_LevelData::AdjustMoveCount(_levelIndex - 1, config->TotalMoves);
    return config;
}

bool GameModeMatch3::IsRandomMode()
{
    return Common::ProgressionHandler::Exists() && Common::ProgressionHandler::Instance()->IsInRandomMode(GAME_MODE);
}

void GameModeMatch3::PlayGoalCompletedSound(bool isLastGoal)
{
    SoundManager::SoundManager::TryPlay(isLastGoal ? "last_goal_completed" : "goal_completed");
}
}
