/*
 * Plays obstacles that release something when hit: grass, letters, UFOs, gems, ducks and crates.
 * LoadWith writes a level as JSON with a match-free board around the obstacles, so that what
 * happens comes from the hits a test gives. Tests then hit tiles directly, step the world while
 * things fly, and read goal counters, pieces and obstacles back. Many of these obstacles share
 * their supply through a manager, so the order of hits and waiting matters: a hit can close an
 * obstacle long before its gift reaches the goal.
 */
#include "BoardTest.h"

#include "game/levelframe/StillCounts.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/obstacles/GemSpawnObstacleManager.h"
#include "game/match3/obstacles/GummySpawnManager.h"
#include "game/match3/obstacles/Landing.h"
#include "game/match3/obstacles/MailboxManager.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/powerups/PowerupsFactory.h"

namespace Match3
{
namespace
{
// Obstacles that leave something behind or give something away.
class GiversTest : public BoardTest
{
protected:
    struct Placed
    {
        ObstacleType Type;
        int X;
        int Y;
    };

    // A board without matches around them.
    void LoadWith(const std::vector<Placed>& obstacles, const std::vector<std::pair<GoalType, int>>& goals)
    {
        std::string placed;
        std::set<std::pair<int, int>> taken;
        for (const auto& [type, x, y] : obstacles)
        {
            placed += fmt::format(R"({}{{"ObstacleType": "{}", "PositionX": {}, "PositionY": {}}})",
                                  placed.empty() ? "" : ",", NameOf(type), x, y);
            // These two cover 2 by 2 cells, counted from their lower left one. The flag serves as
            // the last offset in both loops: 0 for a single cell, 1 for two each way. A birdhouse
            // at (2, 2) thus takes the cells up to (3, 3), which get no piece below.
            const bool isWide = type == ObstacleType::BIRDHOUSE || type == ObstacleType::GUMMYMAKER;
            for (int column = 0; column <= isWide; ++column)
                for (int row = 0; row <= isWide; ++row)
                    taken.emplace(x + column, y + row);
        }
        std::string pieces;
        // The type goes up by one per column and by two per row, modulo four, so neighbours always
        // differ and nothing matches at the start. (0, 0) gets 1, (1, 0) gets 2 and (0, 1) gets 3.
        for (int x = 0; x < Side; ++x)
            for (int y = 0; y < Side; ++y)
                if (!taken.contains({x, y}))
                    pieces += fmt::format(R"({}{{"PieceType": "{}", "PositionX": {}, "PositionY": {}}})",
                                          pieces.empty() ? "" : ",",
                                          NameOf(static_cast<PieceType>(1 + (x + 2 * y) % 4)), x, y);
        std::string wanted;
        for (const auto& [goal, count] : goals)
            wanted += fmt::format(R"({}{{"_goalType": {}, "_threshold": {}}})", wanted.empty() ? "" : ",",
                                  static_cast<int>(goal), count);
        // Goals are written as enum numbers, obstacles and pieces by name. Doubled braces are
        // literal ones for fmt, and Side fills both measures through {0}.
        Load(fmt::format(R"({{"Width": {0}, "Height": {0}, "TotalMoves": 20, "Obstacles": [{1}], "Goals": [{2}],
                              "SpecifiedPieces": [{3}], "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED"]}})",
                         Side, placed, wanted, pieces));
    }
    // Each call brings a new Match, so repeated calls count as hits from separate matches.
    static void MatchBeside(int x, int y) { At(x, y).MatchObstaclesAdjacent(std::make_shared<Match>(), 1); }
    static int CountGoal(GoalType goal) { return GoalsManager::Instance->GetCurrentVal(goal, PieceType::NONE); }
    static int CountPieces(PieceType type)
    {
        return static_cast<int>(std::ranges::count_if(GetBoard().GetAllTiles(), [type](const Ref<Tile>& tile)
                                                      { return tile->Piece && tile->Piece->GetPieceType() == type; }));
    }
    static int CountObstacles(ObstacleType type)
    {
        return static_cast<int>(std::ranges::count_if(GetBoard().GetAllTiles(), [type](const Ref<Tile>& tile)
                                                      { return tile->HasObstacle(type); }));
    }

    static constexpr int Side = 7;
};
}

TEST_F(GiversTest, ABushLeavesTwoLayersOfGrassAllAroundAndTheGoalGrows)
{
    using enum ObstacleType;
    LoadWith({{BUSH, 3, 3}, {GRASS, 2, 2}, {MAILBOX, 4, 4}, {CRATE, 4, 3}},
             {{GoalType::GRASS, 1}, {GoalType::BUSH, 1}});
    for (int hit = 0; hit < 4; ++hit)
        MatchBeside(3, 3);
    // Four hits leave one, so the bush takes five, and nothing may grow before the last.
    EXPECT_EQ(At(3, 3).GetObstacleOnTop()->HitsRemaining, 1);
    EXPECT_EQ(CountObstacles(GRASS_2), 0);
    MatchBeside(3, 3);
    EXPECT_EQ(CountGoal(GoalType::BUSH), 1);
    // Nine cells less those two leave seven new tufts. Each lowers the counter by one, so the
    // player has to clear them as well.
    EXPECT_EQ(CountGoal(GoalType::GRASS), -7); // not for the grass that was there, none below the mailbox
    // The old grass at (2, 2) must have been raised to two layers, and the crate at (4, 3) must
    // have grass below it. Only the mailbox cell stays bare.
    for (int x = 2; x <= 4; ++x)
        for (int y = 2; y <= 4; ++y)
            EXPECT_EQ(std::ranges::count_if(At(x, y).GetObstacles(), [](const Ref<Obstacle>& obstacle)
                                            { return obstacle->IsGrass() && obstacle->HitsRemaining == 2; }),
                      x == 4 && y == 4 ? 0 : 1)
                << x << " " << y;
}

TEST_F(GiversTest, TwoMailboxesHandOutThreeLettersAndClose)
{
    // The red goal can't be met here, so the level still has something to win once the letters are
    // in.
    LoadWith({{ObstacleType::MAILBOX, 1, 1}, {ObstacleType::MAILBOX, 5, 1}},
             {{GoalType::MAILBOX, 3}, {GoalType::GEMS_RED, 999}});
    const Obstacle& left = *At(1, 1).GetObstacleOnTop();
    const Obstacle& right = *At(5, 1).GetObstacleOnTop();
    MatchBeside(1, 1);
    MatchBeside(1, 1);
    // Two of three letters are promised, so the other box must stay open for the third.
    EXPECT_TRUE(right.CanBeHit());
    MatchBeside(5, 1);
    EXPECT_FALSE(left.CanBeHit());
    EXPECT_FALSE(right.CanBeHit());
    MatchBeside(5, 1); // one too many
    EXPECT_EQ(MailboxManager::Instance->GetRemaining(GoalType::MAILBOX, true), 3);
    // The letters are still on their way. They reach the goal only during the steps below, and
    // until then the board must not count as at rest.
    EXPECT_FALSE(GetBoard().IsBoardAtRest(true));
    Step(240);
    EXPECT_EQ(CountGoal(GoalType::MAILBOX), 3);
    EXPECT_FALSE(Common::StillCounts::IsAny());
    EXPECT_TRUE(GetBoard().IsBoardAtRest(true));
    EXPECT_TRUE(At(1, 1).HasObstacle(ObstacleType::MAILBOX));
}

TEST_F(GiversTest, OnlyPowerupsLaunchUfosAndTheLastOneTakesTheLauncherAlong)
{
    // The cookie jar is the counterpart: the same kind of hit that leaves the launcher cold
    // empties the jar.
    LoadWith({{ObstacleType::UFOLAUNCHER, 3, 0}, {ObstacleType::COOKIEJAR, 5, 0}},
             {{GoalType::UFO_LAUNCHER, 1}, {GoalType::COOKIEJAR, 1}, {GoalType::GEMS_RED, 999}});
    MatchBeside(3, 0);
    MatchBeside(5, 0);
    Step(120);
    EXPECT_EQ(CountGoal(GoalType::UFO_LAUNCHER), 0);
    EXPECT_EQ(CountGoal(GoalType::COOKIEJAR), 1);
    EXPECT_FALSE(At(5, 0).HasObstacle());
    // The rocket starts in column 3 and runs down it to the launcher at (3, 0). One UFO is wanted,
    // so the first launch is also the last.
    PowerupsFactory::Instance->CreateVerticalRocket({3, 4}, nullptr, false);
    Step(180);
    EXPECT_EQ(CountGoal(GoalType::UFO_LAUNCHER), 1);
    EXPECT_FALSE(At(3, 0).HasObstacle());
}

TEST_F(GiversTest, MagicHatsShareWhatTheGoalNeedsAndClose)
{
    // Purple is not among the level's AvailableGems, so the purple pieces counted below come from
    // the hats.
    LoadWith({{ObstacleType::MAGICHAT, 1, 0}, {ObstacleType::MAGICHAT, 5, 0}}, {{GoalType::GEMS_PURPLE, 4}});
    EXPECT_TRUE(GemSpawnObstacleManager::IsActive(ObstacleType::MAGICHAT));
    const auto match = std::make_shared<Match>();
    for (int piece = 0; piece < 3; ++piece)
        At(1, 0).MatchObstaclesAdjacent(match, 1); // each piece of a match counts
    Step(90);
    StepUntilRest();
    EXPECT_EQ(CountPieces(PieceType::PURPLE), 3);
    EXPECT_TRUE(At(5, 0).GetObstacleOnTop()->CanBeHit());
    // Three hits at once, but after the first hat's three only one of the four is still wanted.
    // The second hat gives that one, and then both close.
    At(5, 0).MatchObstaclesAdjacent(match, 3);
    Step(90);
    EXPECT_EQ(CountPieces(PieceType::PURPLE), 4);
    EXPECT_FALSE(At(1, 0).GetObstacleOnTop()->CanBeHit());
    EXPECT_FALSE(At(5, 0).GetObstacleOnTop()->CanBeHit());
    EXPECT_TRUE(GetBoard().IsBoardAtRest(true));
    GetBoard().Clear();
    EXPECT_FALSE(GemSpawnObstacleManager::IsActive(ObstacleType::MAGICHAT));
}

TEST_F(GiversTest, NothingLandsOnWhatACauldronBrews)
{
    LoadWith({{ObstacleType::CAULDRON, 1, 0}}, {{GoalType::GEMS_GREEN, 99}});
    // With a cauldron brewing green, a tile can be landed on only if it holds a piece of another
    // colour. The cauldron's own tile has no piece and is left out too.
    for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
        EXPECT_EQ(Landing::IsAvailable(*tile), tile->Piece && tile->Piece->GetPieceType() != PieceType::GREEN);
    // Without a cauldron the same goal protects nothing, so green tiles are open again.
    LoadWith({}, {{GoalType::GEMS_GREEN, 99}});
    EXPECT_EQ(Landing::GetAvailableTiles().size(), GetBoard().GetAllTiles().size());
}

TEST_F(GiversTest, ThreeBirdsBecomeDucksHighUp)
{
    LoadWith({{ObstacleType::BIRDHOUSE, 2, 2}}, {{GoalType::BIRDHOUSE, 1}, {GoalType::GEMS_RED, 999}});
    At(2, 2).MatchObstacles(At(0, 0).Piece, 1); // a piece on its own cells does nothing
    EXPECT_EQ(At(2, 2).GetObstacleOnTop()->HitsRemaining, 5);
    for (int hit = 0; hit < 5; ++hit)
        MatchBeside(3, 3);
    EXPECT_FALSE(At(2, 2).HasObstacle());
    EXPECT_EQ(CountGoal(GoalType::BIRDHOUSE), 1);
    Step(3);
    const auto& tiles = GetBoard().GetAllTiles();
    const auto isClaimed = [](const Ref<Tile>& tile) { return tile->IsClaimedByFlyingGem; };
    // Each duck claims its tile while it is still flying, which keeps three ducks on three
    // different tiles. Landing must release the claims, as checked below.
    EXPECT_EQ(std::ranges::count_if(tiles, isClaimed), 3);
    Step(120);
    EXPECT_EQ(CountPieces(PieceType::DUCK), 3);
    EXPECT_EQ(std::ranges::count_if(tiles, isClaimed), 0);
    StepUntilRest();
    ExpectFullAndInOrder();
}

TEST_F(GiversTest, GummyCratesTakeThePlaceOfPieces)
{
    LoadWith({}, {{GoalType::CRATE_GUMMY, 2}});
    const Asset<Template> crate("match3/flying_gummy_crate");
    for (const int x : {2, 3})
        GummySpawnManager::Instance->QueueSpawn(At(x, 3), crate);
    Step(120);
    EXPECT_EQ(CountObstacles(ObstacleType::GUMMY_CRATE), 2);
    StepUntilRest();
    ExpectFullAndInOrder();
    // The crates choose their own tiles, so the test searches the board for them. Nothing else on
    // it is an obstacle.
    for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
        if (tile->HasObstacle())
            MatchBeside(tile->BoardPos.X, tile->BoardPos.Y);
    EXPECT_EQ(CountGoal(GoalType::CRATE_GUMMY), 2);
}
}
