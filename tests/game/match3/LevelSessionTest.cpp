/*
 * Plays one small level through the real input and session code and checks what a move, a
 * cancelled touch, a retry and the end of a level leave behind. SetUp loads LevelText and steps
 * until the player may act, so the tests start from the same board. A test then feeds Input with
 * screen positions or calls the mode and goals directly, lets frames pass, and reads the result
 * from the singletons. Input and counters take effect only while frames are stepped, so the number
 * of steps before a check is part of the test.
 */
#include "BoardTest.h"

#include "engine/core/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/match3/session/GameModeMatch3.h"

using namespace Match3;

namespace
{
// (3, 0) to the left makes three hearts; no other swap in the lowest row matches.
constexpr const char* LevelText = R"({
    "Width": 7, "Height": 8, "TotalMoves": 2,
    "AvailableGems": ["BLUE", "GREEN", "YELLOW", "PURPLE"],
    "SpecifiedPieces": [
        { "PositionX": 0, "PieceType": "RED" }, { "PositionX": 1, "PieceType": "RED" },
        { "PositionX": 2, "PieceType": "BLUE" }, { "PositionX": 3, "PieceType": "RED" },
        { "PositionX": 4, "PieceType": "GREEN" }
    ],
    "Goals": [{ "_goalType": 3, "_threshold": 3 }, { "_goalType": 8, "_threshold": 1 }]
})";

class LevelSessionTest : public BoardTest
{
protected:
    void SetUp() override
    {
        // Seeding comes before Load, so whatever the loading draws from Random repeats from run to
        // run.
        Random::Seed(7);
        Load(LevelText);
        StepUntilPlayersTurn();
    }

    static GameModeMatch3& GetMode() { return *GameModeMatch3::Instance; }
    static int CountHearts() { return GoalsManager::Instance->GetCurrentVal(GoalType::GEMS_RED, PieceType::NONE); }
    // The start is copied before the first frame, so the target stays put even when the piece
    // begins to move. Press, move and release each get a frame of their own; way is in world
    // units, where one unit is one cell.
    static void Swipe(int x, int y, Vector2 way)
    {
        const Vector2 start = At(x, y).GetObject().GetPosition();
        const Camera& camera = *Camera::GetMain();
        Input::Press(camera.WorldToScreen(start));
        Step();
        Input::Move(camera.WorldToScreen(start + way));
        Step();
        Input::Release(camera.WorldToScreen(start + way));
        Step();
    }
};
}

TEST_F(LevelSessionTest, ASwapWithoutAMatchGoesBackAndCostsNothing)
{
    Swipe(4, 0, {1, 0});
    StepUntilRest();
    EXPECT_EQ(GetMode().GetMovesRemaining(), 2);
    EXPECT_EQ(At(4, 0).Piece->GetPieceType(), PieceType::GREEN);
    EXPECT_TRUE(GetMode().HasMovesRemaining());
}

TEST_F(LevelSessionTest, ASwipeThatEndsInTheFrameThatShowsItSwaps)
{
    const Camera& camera = *Camera::GetMain();
    const Vector2 start = At(3, 0).GetObject().GetPosition();
    Input::Press(camera.WorldToScreen(start));
    Step();
    // Move and release are both queued before the next frame, so the swipe has to be recognised
    // although the finger is already up when the game first sees it.
    Input::Move(camera.WorldToScreen(start + Vector2{-1, 0}));
    Input::Release(camera.WorldToScreen(start + Vector2{-1, 0}));
    Step();
    StepUntilRest();
    EXPECT_EQ(GetMode().GetMovesRemaining(), 1);
}

TEST_F(LevelSessionTest, ATouchThatWasCancelledLeavesNoSwipeBehind)
{
    const Camera& camera = *Camera::GetMain();
    Input::Press(camera.WorldToScreen(At(3, 0).GetObject().GetPosition()));
    Step();
    // A held touch counts as unfinished input, which proves that the cancel below has something to
    // undo.
    EXPECT_FALSE(HandlePlayerClicks::Instance->IsAtRest());
    Input::Cancel();
    Step(2);
    EXPECT_TRUE(HandlePlayerClicks::Instance->IsAtRest());
}

TEST_F(LevelSessionTest, TryingAgainStartsFromTheSameLevelWithFreshCounters)
{
    Swipe(3, 0, {-1, 0});
    Step(240);
    // Counted after a played move, while the later count follows a fresh reload, so the comparison
    // at the end allows a difference of five objects.
    const int objects = World::CountObjects();
    for (int attempt = 0; attempt < 3; ++attempt)
    {
        GetMode().ReloadGame();
        Step(240);
        EXPECT_EQ(GetMode().GetMovesRemaining(), 2);
        EXPECT_EQ(CountHearts(), 0);
        EXPECT_TRUE(HandlePlayerClicks::Instance->IsAtRest());
        ExpectFullAndInOrder();
    }
    EXPECT_NEAR(World::CountObjects(), objects, 5);
}

TEST_F(LevelSessionTest, TheLevelEndsAMomentAfterTheLastMove)
{
    // The level has two moves, so none are left; the result must be absent after 5 frames and
    // present after 25.
    GetMode().AddMovesRemaining(-2);
    Step(5);
    EXPECT_FALSE(EndGameManager::Instance);
    Step(20);
    EXPECT_TRUE(EndGameManager::Instance);
}

TEST_F(LevelSessionTest, AGoalThatComesBackBeforeTheResultGivesPlayBack)
{
    GoalsManager& goals = *GoalsManager::Instance;
    // Reaches both thresholds of LevelText, 3 and 1, without playing a move.
    goals.Increment(GoalType::GEMS_RED, PieceType::NONE, 3);
    goals.Increment(static_cast<GoalType>(8), PieceType::NONE, 1);
    Step(20);
    ASSERT_TRUE(EndGameManager::Instance);
    // Two of three hearts remain, so the goal is open again and the result has to withdraw.
    goals.Increment(GoalType::GEMS_RED, PieceType::NONE, -1);
    Step(120);
    EXPECT_FALSE(EndGameManager::Instance);
    EXPECT_TRUE(HandlePlayerClicks::Instance->IsAtRest());
}

TEST_F(LevelSessionTest, TenRetriesLeaveNothingBehind)
{
    const auto retry = [&]
    {
        GetMode().ReloadGame();
        Step(120);
        StepUntilRest();
        return World::CountObjects();
    };
    // The first retry sets the baseline; eight in the loop and one in the final check make ten,
    // and the count must match exactly.
    const int afterFirst = retry();
    for (int attempt = 2; attempt < 10; ++attempt)
        retry();
    EXPECT_EQ(retry(), afterFirst);
}
