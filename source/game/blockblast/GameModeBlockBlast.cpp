#include "GameModeBlockBlast.h"

#include "engine/core/Log.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/match3/board/LevelConfigFile.h"

REGISTER_COMPONENT(BlockBlast::GameModeBlockBlast)

namespace BlockBlast
{
using Common::LoadLevelConfig;

Routine GameModeBlockBlast::LoadAndInitialize()
{
    Instance = this;
    return BoardGameMode::LoadAndInitialize();
}

std::shared_ptr<Match3::LevelConfigFile> GameModeBlockBlast::LoadConfig()
{
    if (Common::ProgressionHandler::Exists())
        _levelIndex = Common::ProgressionHandler::Instance()->GetLevelsCompleted(GAME_MODE) + 1;
    if (!LoadLevelConfig::HasLevel(GAME_MODE, _levelIndex))
    {
        const int levels = LoadLevelConfig::CountLevels(GAME_MODE);
        if (levels == 0)
        {
            Log::Error("There are no levels of {}", GAME_MODE);
            return nullptr;
        }
        _levelIndex = (_levelIndex - 1) % levels + 1;
    }
    return LoadLevelConfig::LoadLevel<Match3::LevelConfigFile>(GAME_MODE, _levelIndex);
}
}
