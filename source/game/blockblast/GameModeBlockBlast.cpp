#include "GameModeBlockBlast.h"

#include "game/common/modes/PuzzleMode.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/match3/board/LevelConfigFile.h"

REGISTER_COMPONENT(BlockBlast::GameModeBlockBlast)

namespace BlockBlast
{
Routine GameModeBlockBlast::LoadAndInitialize()
{
    Instance = this;
    return BoardGameMode::LoadAndInitialize();
}

std::shared_ptr<Match3::LevelConfigFile> GameModeBlockBlast::LoadConfig()
{
    _levelIndex = CoreKit::PuzzleMode::Find(GAME_MODE)->GetNextLevel();
    return Common::LoadLevelConfig::LoadLevel<Match3::LevelConfigFile>(GAME_MODE, _levelIndex);
}
}
