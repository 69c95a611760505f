/*
 * Plays the bubble shooter from a level file to its end as a player would. LoadRows turns a
 * drawing into JSON, and Load writes that to a temporary file, points the level loader at it,
 * loads the scene and steps until the player may shoot. Aim, LetGo and TapOn send pointer input
 * and step after it, so that the game sees each press and release in a frame of its own. Game and
 * Shooter look into the running scene, so they need a Load first.
 */
#pragma once

#include "WorldTest.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "game/bubblepop/board/BubbleController.h"
#include "game/bubblepop/board/BubbleObject.h"
#include "game/bubblepop/board/LevelController.h"
#include "game/bubblepop/launcher/PowerupToggleController.h"
#include "game/bubblepop/launcher/ShooterDest.h"
#include "game/bubblepop/launcher/ShooterObject.h"
#include "game/bubblepop/session/BubblePopGame.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/LoadLevelConfig.h"

#include <filesystem>
#include <fstream>

namespace BubblePop
{
// Plays a level of the bubble shooter in its real scene, without a window.
class BubblePopLevelTest : public WorldTest
{
protected:
    static constexpr int LONGEST_SHOT = 60 * 20; // frames until all has come to rest

    ~BubblePopLevelTest() override
    {
        Common::LoadLevelConfig::UseFile(BubblePopGame::GAME_MODE, "");
        std::filesystem::remove(LevelFile());
    }

    static std::filesystem::path LevelFile()
    {
        // The process id keeps tests that run side by side from overwriting each other's level.
        return std::filesystem::temp_directory_path() / fmt::format("bubble-test-{}.json", getpid());
    }

    void Load(const std::string& level)
    {
        // The temporary stream closes at the end of this statement, so the file is complete before
        // the loader reads it.
        std::ofstream(LevelFile()) << level;
        Common::LoadLevelConfig::UseFile(BubblePopGame::GAME_MODE, LevelFile());
        // Made persistent before the scene is loaded, so that it is still there afterwards.
        Object::Create("Stats").Add<Common::InGameStats>().GetObject().MakePersistent();
        CoreKit::GameModeRuntimeManager::MaybeCreateInstance();
        World::LoadScene(BubblePopGame::GAME_MODE, SceneMode::Single);
        Step(2);
        ASSERT_TRUE(StepUntilTurn());
    }

    // Rows from the ceiling, as the player sees them. A digit is a colour's id, W wood, P a pie, a dot nothing.
    void LoadRows(const std::vector<std::string>& rows, int shots, int startBubble,
                  const std::string& goal = R"({"GoalType": "ClearLevelOfBubblesGoal"})")
    {
        std::string bubbles;
        // Columns are turned round: the first letter of a row gets the highest column, so in row 0
        // with its 11 cells letter 0 goes to column 10. Even rows take up to 11 letters and odd
        // ones 10; a longer row would give negative columns.
        for (int y = 0; y < std::ssize(rows); ++y)
            for (int x = 0; x < std::ssize(rows[y]); ++x)
                if (const char letter = rows[y][x]; letter != '.')
                    bubbles +=
                        fmt::format(R"({}{{"PositionX": {}, "PositionY": {}, "ObjectType": "{}", "BubbleType": {}}})",
                                    bubbles.empty() ? "" : ",", LevelController::GetRowLength(y) - 1 - x, y,
                                    letter == 'W'   ? "BLOCKER_OBJECT"
                                    : letter == 'P' ? "DROPPABLE_OBJECT"
                                                    : "BUBBLE",
                                    std::isdigit(letter) ? letter - '0' : 0);
        Load(fmt::format(R"({{"BubbleShotsAllowed": {}, "StartBubble": {}, "LevelGoals": [{}], "Bubbles": [{}]}})",
                         shots, startBubble, goal, bubbles));
    }

    static BubblePopGame& Game() { return *World::All<BubblePopGame>().front(); }
    static ShooterObject& Shooter() { return *Game().CurrentShooterObj; }
    static int Loaded() { return Shooter().LoadedBubble()->ActiveBubbleColour; }

    static bool StepUntilTurn()
    {
        for (int frame = 0; frame < LONGEST_SHOT; ++frame)
        {
            // A game that is over counts as well, so a caller who needs the game to go on must
            // check IsOver. Nothing is stepped if the turn has already come.
            if (Game().IsPlayersTurn() || Game().IsOver())
                return true;
            Step();
        }
        return false;
    }

    // From the launcher: up is (0, 1).
    static void Aim(Vector2 way)
    {
        // Only the direction counts: the pointer always goes 5 units from the muzzle, so {2, 1}
        // and {4, 2} aim alike.
        Input::Press(Camera::GetMain()->WorldToScreen(Shooter().GetMuzzle() + way.Normalized() * 5));
        Step();
    }
    static void LetGo()
    {
        // Lets go where the pointer already is, so the aim doesn't shift with the release.
        Input::Release(Input::GetPosition());
        Step();
    }
    static void Shoot(Vector2 way)
    {
        Aim(way);
        LetGo();
    }
    static void TapOn(Vector2 place)
    {
        Input::Press(Camera::GetMain()->WorldToScreen(place));
        Step();
        LetGo();
        Step(10);
    }
};
}
