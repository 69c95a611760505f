/*
 * Starts the block blast mode: it publishes itself as Instance, loads the next level's config and
 * names the board objects that the tutorial can point at. The loading routine and the basic
 * tutorial subjects come from BoardGameMode.
 */
#include "GameModeBlockBlast.h"

#include "game/levelframe/items/PowerupManager.h"
#include "game/common/modes/PuzzleMode.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/board/Tile.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/pieces/Piece.h"
#include "game/tutorial/TutorialTargetName.h"

REGISTER_COMPONENT(BlockBlast::GameModeBlockBlast)

namespace BlockBlast
{
Routine GameModeBlockBlast::LoadAndInitialize()
{
    // Set before the base loads, so that code run during loading can already reach the mode
    // through it.
    Instance = this;
    return BoardGameMode::LoadAndInitialize();
}

std::shared_ptr<Match3::LevelConfigFile> GameModeBlockBlast::LoadConfig()
{
    _levelIndex = CoreKit::PuzzleMode::Find(GAME_MODE)->GetNextLevel();
    return Common::LoadLevelConfig::LoadLevel<Match3::LevelConfigFile>(GAME_MODE, _levelIndex);
}

AT_START(Common::TutorialKit::TutorialTargets::Add({"BLOCKS"}));

// A new powerup is tried on an obstacle, where it helps, or else anywhere.
Common::TutorialKit::TutorialSubjects GameModeBlockBlast::FindSubjects()
{
    Common::TutorialKit::TutorialSubjects subjects = BoardGameMode::FindSubjects();
    Object* target = nullptr;
    // A tile with obstacles replaces any earlier target, so the last one found wins. A tile with
    // just a piece counts only while there is no target, and only from the middle column on: at
    // width 9, from x = 4.
    for (const Ref<Match3::Tile>& tile : Match3::Board::Instance->GetAllTiles())
        if (!tile->GetObstacles().empty() || (!target && tile->Piece && tile->BoardPos.X >= GetConfig()->Width / 2))
            target = &tile->GetObject();
    subjects["BLOCKS"] = &Match3::Board::Instance->GetTile(GetConfig()->Width / 2, 0)->GetObject();
    if (Common::PowerupManager::Instance)
        for (const Common::PowerupUI* powerup : Common::PowerupManager::Instance->GetNewPowerups())
            subjects["POWERUP" + std::to_string(powerup->GetNumber())] = target;
    return subjects;
}
}
