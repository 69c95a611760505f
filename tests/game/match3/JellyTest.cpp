/*
 * Tests jelly, which spreads with matches and powerups that begin on it. LoadWithJelly builds a
 * seven by seven board without matches, and a swap or a powerup then sets the spreading off. A new
 * jelly exists and counts for the goal at once, but its growth animation waits for its turn, so
 * tests check first where jelly is and then watch in which order and from which side it grows. The
 * goal counts only new jellies, never those the level began with.
 */
#include "BoardTest.h"

#include "engine/animation/Animator.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/input/Match3HandlePlayerClicks.h"
#include "game/match3/obstacles/JellyManager.h"
#include "game/match3/obstacles/JellyObstacle.h"
#include "game/match3/obstacles/ObstacleFactory.h"
#include "game/match3/powerups/PowerupsFactory.h"
#include "game/match3/session/GameModeMatch3.h"

namespace Match3
{
namespace
{
class JellyTest : public BoardTest
{
protected:
    // A board without matches and a goal of so many jellies.
    void LoadWithJelly(const std::vector<BoardPos>& cells, const std::vector<std::pair<BoardPos, PieceType>>& pieces,
                       int goal = 99)
    {
        std::string jellies;
        for (const BoardPos cell : cells)
            jellies += fmt::format(R"({}{{"ObstacleType": "JELLY", "PositionX": {}, "PositionY": {}}})",
                                   jellies.empty() ? "" : ",", cell.X, cell.Y);
        std::string specified;
        for (int x = 0; x < 7; ++x)
            for (int y = 0; y < 7; ++y)
            {
                // Steps of one per column and two per row through four colours keep neighbours
                // different. Red is neither in this pattern nor in AvailableGems, so the only reds
                // are those a test places.
                PieceType type = std::array{PieceType::BLUE, PieceType::GREEN, PieceType::YELLOW,
                                            PieceType::PURPLE}[(x + 2 * y) % 4];
                for (const auto& [cell, wanted] : pieces)
                    if (cell == BoardPos{x, y})
                        type = wanted;
                specified += fmt::format(R"({}{{"PieceType": "{}", "PositionX": {}, "PositionY": {}}})",
                                         specified.empty() ? "" : ",", NameOf(type), x, y);
            }
        Load(fmt::format(R"({{"Width": 7, "Height": 7, "TotalMoves": 20, "SpecifiedPieces": [{}], "Obstacles": [{}],
                              "AvailableGems": ["BLUE", "GREEN", "YELLOW", "PURPLE"],
                              "Goals": [{{"_goalType": {}, "_threshold": {}}}]}})",
                         specified, jellies, static_cast<int>(GoalType::JELLY), goal));
    }
    static void Swap(BoardPos from, BoardPos to)
    {
        dynamic_cast<Match3HandlePlayerClicks&>(*HandlePlayerClicks::Instance).Swap(At(from.X, from.Y), At(to.X, to.Y));
        // Stops as soon as three jellies exist, while they are still growing, so that WatchGrowth
        // can catch the first animation. If fewer come, it ends after 60 frames.
        for (int frame = 0; frame < 60 && World::All<JellyObstacle>().size() < 3; ++frame)
            Step();
    }
    static bool HasJelly(int x, int y) { return JellyManager::Instance->HasTileWithJelly(&At(x, y), false); }
    // The tile must have jelly, since the result of the lookup is dereferenced at once.
    static JellyObstacle& JellyAt(int x, int y)
    {
        return dynamic_cast<JellyObstacle&>(*At(x, y).GetObstacle(ObstacleType::JELLY));
    }
    // How it grows, once its turn has come.
    static std::string WatchGrowth(int x, int y)
    {
        // The name of the animator's state tells the side it grows from. Callers must ask in the
        // order of growth, because this steps the world and would run past an earlier one.
        for (int frame = 0; frame < 60 && !JellyAt(x, y).IsAnimating; ++frame)
            Step();
        return JellyAt(x, y).Get<Animator>()->GetState();
    }
    static int CountGoal() { return GoalsManager::Instance->GetCurrentVal(GoalType::JELLY, PieceType::NONE); }
    static int CountJellies() { return static_cast<int>(World::All<JellyObstacle>().size()); }

    static constexpr PieceType RED = PieceType::RED;
};
}

TEST_F(JellyTest, AMatchTakesItAlongOneTileAfterTheOther)
{
    LoadWithJelly({{1, 0}}, {{{1, 0}, RED}, {{2, 0}, RED}, {{3, 1}, RED}});
    // The red from (3, 1) completes the row at (1, 0), (2, 0) and (3, 0). Jelly lies below the
    // first, so the other two are gained.
    Swap({3, 1}, {3, 0});
    EXPECT_TRUE(HasJelly(2, 0) && HasJelly(3, 0));
    EXPECT_EQ(CountGoal(), 2);
    EXPECT_FALSE(HasJelly(3, 1)); // the piece came from there, it brought nothing

    EXPECT_EQ(WatchGrowth(2, 0), "FromLeft");
    // The second tile has its jelly already but waits until the first has grown.
    EXPECT_FALSE(JellyAt(3, 0).IsAnimating);
    EXPECT_EQ(WatchGrowth(3, 0), "FromLeft");
    EXPECT_TRUE(JellyAt(2, 0).DoneAnimating);
}

TEST_F(JellyTest, APieceSwappedOffItBringsItToItsNewTileAndOnOverTheMatch)
{
    LoadWithJelly({{2, 2}}, {{{2, 2}, RED}, {{3, 1}, RED}, {{3, 3}, RED}});
    // Here the moved piece itself comes from jelly. It takes it to (3, 2), and from there it goes
    // down and up the column, which makes three new ones.
    Swap({2, 2}, {3, 2});
    for (const int y : {1, 2, 3})
        EXPECT_TRUE(HasJelly(3, y)) << y;
    EXPECT_EQ(CountGoal(), 3);
    // The middle one grows first, away from (2, 2). The lower one then grows from its top and the
    // upper one from its bottom.
    EXPECT_EQ(WatchGrowth(3, 2), "FromLeft");
    EXPECT_EQ(WatchGrowth(3, 1), "FromTop");
    EXPECT_EQ(WatchGrowth(3, 3), "FromBottom");
}

TEST_F(JellyTest, ACascadeSpreadsItToo)
{
    // The reds in the lowest row go, and let the fourth row's yellow down beside two others, on jelly.
    LoadWithJelly({{0, 0}}, {{{0, 0}, PieceType::YELLOW},
                             {{1, 0}, PieceType::YELLOW},
                             {{2, 0}, RED},
                             {{2, 1}, RED},
                             {{2, 2}, PieceType::BLUE},
                             {{3, 2}, RED},
                             {{2, 3}, PieceType::YELLOW}});
    // The red match in column 2 touches no jelly. The yellow falls from (2, 3) to (2, 0) and
    // completes a row with (0, 0), where the jelly is, so only this second match can spread it.
    Swap({3, 2}, {2, 2});
    StepUntilRest();
    EXPECT_TRUE(HasJelly(1, 0) && HasJelly(2, 0));
}

TEST_F(JellyTest, EachPowerupThatBeginsOnItSpreadsItWhereItStrikes)
{
    struct Strike
    {
        const char* Name;
        // A plain function pointer, so the entries can't capture anything and get the factory of
        // the freshly loaded board.
        void (*Fire)(PowerupsFactory& powerups);
        // New jellies, without the one at the start. A row of seven gives 6, a bomb's 5 by 5
        // square 24, and the whole board 48. It is a lower bound, because pieces falling
        // afterwards may match and spread more.
        int AtLeast;
    };
    const Strike strikes[] = {
        {"row rocket",
         [](PowerupsFactory& powerups) {
             powerups.CreateHorizontalRocket({3, 3}, nullptr, false);
         },
         6},
        {"column rocket",
         [](PowerupsFactory& powerups) {
             powerups.CreateVerticalRocket({3, 3}, nullptr, false);
         },
         6},
        {"bomb",
         [](PowerupsFactory& powerups) {
             powerups.CreateBomb({3, 3}, false, false);
         },
         24},
        {"helicopter",
         [](PowerupsFactory& powerups) {
             powerups.CreateHelicopter({3, 3}, PieceType::NONE, true, 0);
         },
         5},
        {"disco ball",
         [](PowerupsFactory& powerups) {
             powerups.CreateDisco({3, 3}, PieceType::GREEN, PieceType::NONE, nullptr);
         },
         8},
        {"two disco balls",
         [](PowerupsFactory& powerups) {
             powerups.CreateDiscoBomb({3, 3});
         },
         48},
        {"rocket and bomb", [](PowerupsFactory& powerups) { powerups.CreateRocketBomb(At(3, 3), *At(3, 4).Piece); },
         18},
    };
    for (const Strike& strike : strikes)
    {
        SCOPED_TRACE(strike.Name);
        // Each strike needs a world of its own, or jellies from the one before would be counted
        // too.
        World::Clear();
        LoadWithJelly({{3, 3}}, {});
        strike.Fire(*PowerupsFactory::Instance);
        StepUntilRest();
        EXPECT_GE(CountGoal(), strike.AtLeast);
        // Whatever the number, each new jelly must have counted exactly once.
        EXPECT_EQ(CountGoal(), CountJellies() - 1);
        for (const JellyObstacle* jelly : World::All<JellyObstacle>())
            EXPECT_TRUE(jelly->DoneAnimating);
    }
}

TEST_F(JellyTest, ItStopsWithTheGoalAndBeforeObstacles)
{
    // The rocket crosses six more tiles. One has grass and refuses the jelly, which leaves five,
    // but the goal of 2 ends the spreading before they are all covered.
    LoadWithJelly({{3, 3}}, {}, 2);
    ObstacleFactory::Instance->CreateObstacle(ObstacleType::GRASS, PieceType::NONE, 4, 3);
    PowerupsFactory::Instance->CreateHorizontalRocket({3, 3}, nullptr, false);
    StepUntilRest();
    EXPECT_EQ(CountGoal(), 2);
    EXPECT_EQ(CountJellies(), 3);
    EXPECT_FALSE(HasJelly(4, 3));
}

TEST_F(JellyTest, GrassThatGrewOnItIsHit)
{
    LoadWithJelly({{3, 3}}, {});
    Obstacle* grass = ObstacleFactory::Instance->CreateObstacle(ObstacleType::GRASS, PieceType::NONE, 3, 3);
    // The obstacle on top must be the grass, not the jelly that was there first.
    EXPECT_EQ(At(3, 3).GetObstacleOnTop(), grass);
}

TEST_F(JellyTest, ARetryWhileItSpreadsStartsACleanBoard)
{
    LoadWithJelly({{3, 3}}, {});
    PowerupsFactory::Instance->CreateHorizontalRocket({3, 3}, nullptr, false);
    Step(20);
    // Makes sure that the spreading has begun, since the retry would prove nothing otherwise.
    ASSERT_GT(CountJellies(), 1);
    GameModeMatch3::Instance->ReloadGame();
    // Long enough for growth left over from the old board to show up. Only the level's own jelly
    // may remain, and it must not be waiting for an animation.
    Step(60);
    EXPECT_EQ(CountJellies(), 1);
    EXPECT_EQ(CountGoal(), 0);
    EXPECT_TRUE(JellyAt(3, 3).DoneAnimating);
}
}
