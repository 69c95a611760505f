/*
 * Checks how a level waits for a tutorial, limits input while one runs, and moves a character
 * along with the remaining moves. Teacher takes the place of the tutorial manager: the game
 * registers its listeners there, Load calls the ones for the beginning and the first stage at
 * once, and End calls the one for the end. LoadTaught has to put a Teacher in place before the
 * level loads, because the level finds it through TutorialManager::Instance. Most tests then step
 * through the entrance and ask HasPlayBegun.
 */
#include "BoardTest.h"

#include "game/levelframe/AnimatedCharacterUI.h"
#include "game/match3/input/Match3HandlePlayerClicks.h"
#include "game/match3/session/CharacterUIController.h"
#include "game/match3/session/GameModeMatch3.h"
#include "game/tutorial/TutorialManager.h"

using namespace Match3;
using Common::TutorialKit::TutorialHighlightData;

namespace
{
// A tutorial that runs until the test ends it.
class Teacher : public TutorialManager
{
public:
    bool KnowsTutorial = true;
    int AwaitedAction = 2;
    std::vector<TutorialHighlightData> Highlights;
    Action<> Begun;
    Action<> Ended;
    Action<> FirstStage;

    // Listeners run inside this call, before it returns, and already see IsTutorialRunning set. An
    // unknown tutorial returns false without calling a listener, so a caller that waits for one of
    // them would wait forever.
    bool Load(const std::string&, bool) override
    {
        if (!KnowsTutorial)
            return false;
        IsTutorialRunning = true;
        Begun();
        FirstStage();
        return true;
    }
    void End()
    {
        IsTutorialRunning = false;
        // Ended is emptied before the call, so one registration is called at most once and the
        // listener may register a new one while it runs.
        std::exchange(Ended, {})();
    }
    // Lets the game itself end the tutorial, which the test with the delayed board depends on.
    void DoManualAdvance() override { End(); }
    void TutorialBeginAddListener(Action<> listener) override { Begun = std::move(listener); }
    void TutorialEndAddListener(Action<> listener) override { Ended = std::move(listener); }
    // The stage number is dropped: whichever stage the game asks for, its listener runs as soon as
    // Load succeeds.
    void TutorialStageStartAddListener(int, Action<> listener) override { FirstStage = std::move(listener); }
    int GetGameActionTriggerValue() const override { return IsTutorialRunning ? AwaitedAction : -1; }
    std::optional<std::vector<TutorialHighlightData>> GetCurrStageHighlightDatas() const override { return Highlights; }
};

class LevelTutorialTest : public BoardTest
{
protected:
    static Teacher& GetTeacher() { return dynamic_cast<Teacher&>(*TutorialManager::Instance); }
    // The tutorial argument is a JSON fragment placed right after "TriggerOnStart": true, so it is
    // either empty or starts with a comma.
    void LoadTaught(const std::string& tutorial, bool isKnown = true)
    {
        // A second call in the same test keeps the Teacher that is there and only changes what it
        // knows.
        if (!TutorialManager::Instance)
            Object::Create("Teacher").Add<Teacher>();
        GetTeacher().KnowsTutorial = isKnown;
        Load(R"({"Width": 6, "Height": 6, "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"],
                 "Goals": [{"_goalType": 3, "_threshold": 30}], "TutorialGameInfo": {"TriggerOnStart": true)" +
             tutorial + "}}");
    }

    // Input at rest is not enough, since it may also rest while a tutorial is still showing.
    static bool HasPlayBegun() { return HandlePlayerClicks::Instance->IsAtRest() && !GetTeacher().IsTutorialRunning; }
};
}

TEST_F(LevelTutorialTest, PlayBeginsWhenTheTutorialAfterTheEntranceHasEnded)
{
    LoadTaught("");
    Step(240);
    ASSERT_TRUE(GetTeacher().IsTutorialRunning);
    GetTeacher().End();
    Step(60);
    EXPECT_TRUE(HasPlayBegun());
}

TEST_F(LevelTutorialTest, WhatWasLearnedIsNotTaughtAgainNeitherOnARetryNorLater)
{
    const Common::TutorialKit::TutorialScriptableObject descriptions{{}, {{.Name = "Swap", .Repeateable = false}}};
    LoadTaught(R"(, "Name": "Swap")");
    // The Teacher exists only after LoadTaught, and it needs the descriptions before the frames in
    // which the tutorial starts.
    GetTeacher().Initialize(descriptions, "Descriptions");
    Step(240);
    ASSERT_TRUE(GetTeacher().IsTutorialRunning);
    // Marked as completed before End, so the listeners for the end already find it learned. The
    // retry then has to reach play without anybody calling End again.
    GetTeacher().AddCompletedTutorial("Swap");
    GetTeacher().End();
    Step(60);
    GameModeMatch3::Instance->ReloadGame();
    Step(300);
    EXPECT_TRUE(HasPlayBegun());
}

TEST_F(LevelTutorialTest, ATutorialCanBringInTheBoardItself)
{
    LoadTaught(R"(, "DelayStartUntilTutorialStage": 0)");
    // The test never calls End. If the tutorial has started, play can begin only because the game
    // ended it through DoManualAdvance.
    Step(300);
    EXPECT_TRUE(HasPlayBegun());
}

TEST_F(LevelTutorialTest, ATutorialThatDoesNotExistKeepsNobodyWaiting)
{
    // The second fragment makes the board wait for a stage that never starts, because Load fails;
    // both ways must still reach play.
    for (const char* way : {"", R"(, "DelayStartUntilTutorialStage": 1)"})
    {
        LoadTaught(way, false);
        Step(300);
        EXPECT_TRUE(HasPlayBegun()) << way;
    }
}

TEST_F(LevelTutorialTest, OnlyTheTilesItPointsAtMayBeSwapped)
{
    LoadTaught("");
    Step(240);
    Teacher& teacher = GetTeacher();
    // Tiles 1 and 2 are open to input while tile 3 is highlighted but blocked, so a pair is
    // swappable only if neither of its tiles is blocked.
    teacher.Highlights = {
        {.TargetName = "Tile_1_0"}, {.TargetName = "Tile_2_0"}, {.TargetName = "tile_3_0", .BlockInput = true}};
    using Input = Match3HandlePlayerClicks;
    EXPECT_TRUE(Input::AreSwappable(At(1, 0), At(2, 0)));
    EXPECT_FALSE(Input::AreSwappable(At(2, 0), At(3, 0)));
    // With another action awaited, even the pair that was allowed above is refused.
    teacher.AwaitedAction = 5;
    EXPECT_FALSE(Input::AreSwappable(At(1, 0), At(2, 0)));
}

namespace
{
// Records each requested state followed by a space, so a single string shows both the order and
// any repeats.
class Character : public AnimatedCharacterUI
{
public:
    std::string Poses;
    void SetNextState(AnimationState nextState) override { Poses += NameOf(nextState) + " "; }
};
}

TEST_F(LevelTutorialTest, TheCharacterGoesAlongWithTheMoves)
{
    Load(R"({"Width": 6, "Height": 6, "TotalMoves": 6, "Goals": [{"_goalType": 3, "_threshold": 30}],
             "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"]})");
    Step(240);
    // Added after the entrance, so Poses holds only what the calls below cause.
    auto& character = Object::Create("Character").Add<Character>();
    CharacterUIController::Instance->AnimatedCharacterUI = &character;
    GameModeMatch3& mode = *GameModeMatch3::Instance;
    mode.OnMoveComplete(nullptr, nullptr, PieceType::NONE); // five are left
    // Four are left now, and LOW_MOVES must still appear only once.
    mode.OnMoveComplete(nullptr, nullptr, PieceType::NONE);
    // Nine are left; this call and the resume together may add a single IDLE.
    mode.AddMovesRemaining(5);
    mode.ResumeGame();
    EXPECT_EQ(character.Poses, "LOW_MOVES IDLE ");
}
REGISTER_COMPONENT(Teacher)
REGISTER_COMPONENT(Character)
