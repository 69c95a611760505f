/*
 * Writes a level to a temporary file, loads the bingo scene from it and gives tests short ways to
 * reach the game's managers and to tap, drag and step. Load comes first: the accessors dereference
 * singletons without a check. After that a test alternates between input and frames, since the
 * game gets to react to a press or release in the frame stepped after it.
 */
#pragma once

#include "WorldTest.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "game/bingo/balls/BallNumberGenerator.h"
#include "game/bingo/balls/BingoBallsContainer.h"
#include "game/bingo/board/BoardManager.h"
#include "game/bingo/board/MultiboardSelection.h"
#include "game/bingo/obstacles/Obstacle.h"
#include "game/bingo/session/GameModeBingo.h"
#include "game/bingo/specials/Special.h"
#include "game/bingo/specials/StreakManager.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/levelframe/InGameSettingsMenuController.h"

#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace Bingo
{
// Plays a level of bingo in its real scene, without a window.
class BingoLevelTest : public WorldTest
{
protected:
    using GameState = GameModeBingo::GameState;

    ~BingoLevelTest() override
    {
        // The setting is undone before the file goes, so later tests aren't pointed at a level
        // that no longer exists.
        Common::LoadLevelConfig::UseFile(GameModeBingo::GAME_MODE, "");
        std::filesystem::remove(LevelFile());
    }

    static std::filesystem::path LevelFile()
    {
        // The process id keeps test runs that go on side by side from overwriting each other's
        // level.
        return std::filesystem::temp_directory_path() / fmt::format("bingo-test-{}.json", getpid());
    }

    // The cards as a list in JSON. On return play is about to begin.
    static void Load(const std::string& cards, int balls = 20, const std::string& goal = "BOARD_CLEARS", int amount = 9)
    {
        // The stream is a temporary that closes at the end of this statement, so the file is
        // complete before the scene reads it. Doubled braces are fmt's way to write a single one.
        std::ofstream(LevelFile()) << fmt::format(
            R"({{"BallCount": {}, "AutodrawBalls": true, "BoardDescriptions": {},
                 "LevelGoals": {{"Goals": [{{"Goal": "{}", "Threshold": {}}}]}}}})",
            balls, cards, goal, amount);
        Common::LoadLevelConfig::UseFile(GameModeBingo::GAME_MODE, LevelFile());
        // Made persistent because the scene load that follows replaces what is in the world.
        Object::Create("Stats").Add<Common::InGameStats>().GetObject().MakePersistent();
        CoreKit::GameModeRuntimeManager::MaybeCreateInstance();
        World::LoadScene(GameModeBingo::GAME_MODE, SceneMode::Single);
        // A failure here leaves Load but not the test that called it.
        ASSERT_TRUE(StepUntil([] { return GameModeBingo::Instance && Mode().CurrentGameState == GameState::PLAYING; }));
    }

    template <class Condition>
    static bool StepUntil(Condition holds, int frames = 600)
    {
        // The condition is checked before the first frame and once more at the end, so it should
        // have no side effects. If it holds already, no time passes.
        while (!holds() && frames-- > 0)
            Step();
        return holds();
    }
    static bool StepUntilCalled()
    {
        return StepUntil([] { return Balls().GetTopBall() && Balls().GetTopBall()->IsAtRest(); });
    }

    static GameModeBingo& Mode() { return *GameModeBingo::Instance; }
    static Common::InGameSettingsMenuController& Menu() { return *Common::InGameSettingsMenuController::Instance; }
    static BingoBallsContainer& Balls() { return *BingoBallsContainer::Instance; }
    static BoardManager& Cards() { return *BoardManager::Instance; }
    static SpecialsManager& Specials() { return *SpecialsManager::Instance; }
    static Tile& Square(int x, int y, int card = 0) { return *Cards().Boards[card]->GetTile(x, y); }
    // A key that was never written counts as 0.
    static int Tally(const std::string& key) { return Common::InGameStats::Instance->StatsCache.Get(key, 0); }

    // As if the newest ball had called this square.
    static void Call(const Tile& square) { Balls().GetTopBall()->Number = square.Number; }
    static void TapOn(Vector2 screen)
    {
        Input::Press(screen);
        Step();
        Input::Release(screen);
        Step();
    }
    static Vector2 OnScreen(const Component& thing)
    {
        return Camera::GetMain()->WorldToScreen(thing.GetObject().GetPosition());
    }
    static void TapOn(const Component& thing) { TapOn(OnScreen(thing)); }
    static void Drag(float pixels)
    {
        // Starts on the centre square of the card on show, as squares of hidden cards are
        // inactive. A negative distance leads to the next card.
        const Vector2 start = OnScreen(Square(2, 2, Cards().GetCurrentBoardIndex()));
        Input::Press(start);
        Step();
        Input::Move(start + Vector2{pixels, 0});
        Step();
        Input::Release(start + Vector2{pixels, 0});
        Step();
    }
};
}
