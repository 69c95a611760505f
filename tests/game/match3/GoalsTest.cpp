/*
 * Tests the bookkeeping of goals without a board. GoalsOnly stands in for the game mode and
 * answers only whether a goal is among those the test has listed; its other methods return fixed
 * values. GoalsManager counts by goal type and colour and needs that answer to decide where a
 * piece is entered. The last test reads a goal from JSON and needs no mode.
 */
#include "WorldTest.h"

#include "engine/core/Json.h"
#include "game/common/QuietMode.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/session/GameModeBase.h"

#include <algorithm>

namespace
{
using Match3::Goal;
using Match3::GoalsManager;
using Match3::GoalType;
using Match3::LevelGoal;
using Match3::ObstacleType;
using Match3::PieceType;

// A level with nothing but goals.
class GoalsOnly : public QuietMode<Match3::GameModeBase>
{
public:
    std::vector<LevelGoal> Goals;

    // Type and colour must both fit. DISCO is compared like any other colour here; that it stands
    // for all colours is decided by the manager.
    bool ContainsGoal(const Goal& wanted) override
    {
        return std::ranges::any_of(
            Goals, [&](const LevelGoal& goal)
            { return goal.GetGoalType() == wanted.GoalType && goal.GetColorPieceType() == wanted.ColorType; });
    }

    std::string GetGameName() override { return "GoalsOnly"; }
    int GetMovesRemaining() override { return 0; }
    bool HasGoalRemaining(GoalType, PieceType) override { return false; }
    std::optional<std::vector<LevelGoal>> GetRemainingGoals() override { return {}; }
    std::vector<LevelGoalWithStatus> GetGoalsWithStatus() override { return {}; }
    void OnMove() override {}
    void ResumeGame() override {}
    LevelDifficulty GetLevelDifficulty() override { return LevelDifficulty::EASY; }
    bool DidPlayerWin() override { return false; }
};

class GoalsTest : public WorldTest
{
protected:
    GoalsOnly& mode = Object::Create("Level").Add<GoalsOnly>();
    GoalsManager& goals = Object::Create("Goals").Add<GoalsManager>();

    // Both members are built before this body runs, so the mode is in place by the time a test
    // body counts anything.
    GoalsTest() { Match3::GameModeBase::Instance = &mode; }
};
}

REGISTER_COMPONENT(GoalsOnly)

TEST_F(GoalsTest, AGoalOfAnyColourCollectsThoseWithoutAGoalOfTheirOwn)
{
    mode.Goals = {{GoalType::CRATE, PieceType::DISCO, 5}, {GoalType::CRATE, PieceType::RED, 2}};
    goals.Increment(GoalType::CRATE, PieceType::RED, 1);
    goals.Increment(GoalType::CRATE, PieceType::BLUE, 1);
    // Red has its own goal and counts there. Blue and colourless crates have none, so both go to
    // DISCO, which ends at 2.
    goals.Increment(GoalType::CRATE, PieceType::NONE, 1);
    EXPECT_EQ(goals.GetCurrentVal(GoalType::CRATE, PieceType::RED), 1);
    EXPECT_EQ(goals.GetCurrentVal(GoalType::CRATE, PieceType::DISCO), 2);
}

TEST_F(GoalsTest, DucksCountWithoutColour)
{
    goals.Increment(GoalType::DUCK, PieceType::RED, 1);
    EXPECT_EQ(goals.GetCurrentVal(GoalType::DUCK, PieceType::NONE), 1);
    goals.Reset();
    // The third argument is what comes back when nothing has been counted, so 7 proves that the
    // entry is gone and not merely 0.
    EXPECT_EQ(goals.GetCurrentVal(GoalType::DUCK, PieceType::NONE, 7), 7);
}

TEST_F(GoalsTest, PiecesAndObstaclesFindTheirGoalByName)
{
    EXPECT_EQ(GoalsManager::GetPieceGoal(PieceType::RED), GoalType::GEMS_RED);
    EXPECT_EQ(GoalsManager::GetPieceGoal(PieceType::HONEYPOT), GoalType::HONEYPOT);
    EXPECT_EQ(GoalsManager::GetPieceGoal(PieceType::BOMB), GoalType::NONE);
    EXPECT_EQ(GoalsManager::GetObstacleGoal(ObstacleType::CRATE_3), GoalType::CRATE);
    // There is a goal CRATE_GUMMY, but the obstacle's name has its words the other way round and
    // finds nothing.
    EXPECT_EQ(GoalsManager::GetObstacleGoal(ObstacleType::GUMMY_CRATE), GoalType::NONE);
}

TEST_F(GoalsTest, AThresholdThatDisagreesWithItsSplitIsMendedOnce)
{
    LevelGoal goal;
    ASSERT_TRUE(Json::Read(R"({"_goalType": 8, "_threshold": 5, "_colorPieceType": "red",
        "_splitObstaclePieceColorGoalInfos": [{"SplitThreshold": 3}, {"SplitThreshold": 4}]})",
                           goal));
    EXPECT_EQ(goal.GetColorPieceType(), PieceType::RED);
    // The parts win over the total: 3 + 4 = 7 replaces the 5 from the file. The second call must
    // return the same without logging again.
    EXPECT_EQ(goal.GetThreshold(), 7);
    EXPECT_EQ(goal.GetThreshold(), 7);
    EXPECT_EQ(CountLogged("SplitThresholdTotal"), 1);
}
