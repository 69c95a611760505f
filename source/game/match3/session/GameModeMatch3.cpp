/*
 * Adds to the shared board mode what is particular to Match-3: which level is loaded, how many
 * moves it grants, and which tiles a lesson on powerups can point at. LoadConfig settles
 * _levelIndex and _inRandomMode before it reads the level, because both the file and the move
 * count depend on the index. Progression is optional throughout, while the runtime manager and the
 * board must exist when they are used.
 */
#include "GameModeMatch3.h"

#include "game/common/config/ABTesting_LevelData.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/board/Tile.h"
#include "game/match3/input/Match3HandlePlayerClicks.h"
#include "game/match3/pieces/Piece.h"
#include "game/tutorial/TutorialTargetName.h"

REGISTER_COMPONENT(Match3::GameModeMatch3)

namespace Match3
{
Routine GameModeMatch3::LoadAndInitialize()
{
    // Set before the base class starts loading, so that code run during the load can already find
    // this mode.
    Instance = this;
    return BoardGameMode::LoadAndInitialize();
}

std::shared_ptr<LevelConfigFile> GameModeMatch3::LoadConfig()
{
    auto& runtime = *CoreKit::GameModeRuntimeManager::Instance;
    if (Common::ProgressionHandler::Exists())
    {
        Common::ProgressionHandler& progression = *Common::ProgressionHandler::Instance();
        // A custom level above 0 wins; otherwise it is the one after the last completed, so 12
        // completed levels lead to level 13.
        _levelIndex =
            runtime.CustomLevelIndex > 0 ? runtime.CustomLevelIndex : progression.GetLevelsCompleted(GAME_MODE) + 1;
        _inRandomMode = IsRandomMode();
        // Random mode comes last and replaces either choice above.
        if (_inRandomMode)
            _levelIndex = progression.GetRandomLevel();
    }
    auto config = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GAME_MODE, _levelIndex,
                                                                      runtime.GameModeVariant.value_or(""));
    // Levels count from 1 here but from 0 in the test data, so level 13 is looked up as 12.
    if (config)
        config->TotalMoves = ABTesting_LevelData::AdjustMoveCount(_levelIndex - 1, config->TotalMoves);
    return config;
}

AT_START(Common::TutorialKit::TutorialTargets::Add({"POWERUP_PAIR", "POWERUP_PARTNER"}));

// Two powerups side by side: to swap them is worth a lesson. The partner lies to the right, or above.
Common::TutorialKit::TutorialSubjects GameModeMatch3::FindSubjects()
{
    // Looking right and up is enough: a neighbour to the left or below is met when that other tile
    // has its turn, so no pair is tested twice.
    Common::TutorialKit::TutorialSubjects subjects = BoardGameMode::FindSubjects();
    // Accepts null because GetTile may find no tile at the neighbouring position, and a tile may
    // hold no piece.
    const auto holdsPowerup = [](const Tile* tile) { return tile && tile->Piece && tile->Piece->IsPowerup(); };
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        for (const BoardPos way : {BoardPos{1, 0}, BoardPos{0, 1}})
            if (Tile* partner = Board::Instance->GetTile(tile->BoardPos + way);
                holdsPowerup(tile) && holdsPowerup(partner) && Match3HandlePlayerClicks::AreSwappable(*tile, *partner))
            {
                // Both names are set together and the first pair ends the search, so the two
                // subjects are neighbours that can be swapped.
                subjects["POWERUP_PAIR"] = &tile->GetObject();
                subjects["POWERUP_PARTNER"] = &partner->GetObject();
                return subjects;
            }
    return subjects;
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
