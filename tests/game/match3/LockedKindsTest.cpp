/*
 * Tests obstacles that ignore some hits, take several, or need frames to finish their work. Place
 * puts an obstacle on a board, MatchBeside reports matches next to it without moving a piece, and
 * rockets from PowerupsFactory supply the real powerup hits. Checks read HitsRemaining and the
 * goal counter, often straight after a hit and again after some frames, because the count may drop
 * before the cells are freed. The obstacle is held in a Ref, which reads as false once it has left
 * the world.
 */
#include "BoardTest.h"

#include "game/match3/goals/GoalsManager.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/obstacles/ObstacleFactory.h"
#include "game/match3/powerups/PowerupsFactory.h"

namespace Match3
{
namespace
{
// A hitter that claims to belong to a rocket and bomb combination without one being fired. It
// keeps a reference, so the HitterInfo has to outlive it.
struct ComboRocket : Referable, Hitter
{
    explicit ComboRocket(HitterInfo& combination) : Combination(combination) {}
    HitterInfo* GetRocketBombCombination() const override { return &Combination; }
    HitterInfo& Combination;
};

// Cupboards, ice machines, honey and the like: what only a few frames or a rare hit can show.
class LockedKindsTest : public BoardTest
{
protected:
    // On a board without matches; what fills its cells takes the place of their pieces.
    Ref<Obstacle> Place(const ObstacleInfo& info, int x, int y)
    {
        // A test that loads its own rows first keeps that board; otherwise this one is 8 columns
        // by 9 rows.
        if (!Board::Instance)
            LoadRows(std::vector<std::string>(9, "........"));
        Obstacle* obstacle = ObstacleFactory::Instance->CreateObstacle(info, x, y);
        // An obstacle that blocks falling stands where pieces were, so those are removed. One that
        // locks its piece, such as a chain, needs the piece to stay.
        if (obstacle && obstacle->BlocksFalling() && !obstacle->LocksPiece())
            for (const Ref<Tile>& tile : obstacle->Tiles)
                Remove(tile->BoardPos.X, tile->BoardPos.Y);
        Step();
        return obstacle;
    }
    // All touches of one call share a single Match, as when a match borders on several cells of
    // the obstacle. Separate calls are separate matches, and several obstacles here treat the two
    // differently.
    static void MatchBeside(Obstacle& obstacle, int touches = 1, int hits = 1)
    {
        const auto match = std::make_shared<Match>();
        for (int touch = 0; touch < touches; ++touch)
            obstacle.OnAdjacentTileMatched(match, hits);
    }
    static int Count(GoalType goal) { return GoalsManager::Instance->GetCurrentVal(goal, PieceType::NONE); }
};
}

TEST_F(LockedKindsTest, ACupboardTakesElevenHits)
{
    const Ref<Obstacle> cupboard = Place({.ObstacleType = ObstacleType::CUPBOARD}, 2, 3);
    for (int hit = 0; hit < 11; ++hit)
    {
        ASSERT_TRUE(cupboard && cupboard->CanBeHit()) << hit;
        // The first hit only opens the doors. The goal therefore still reads 0 before the second
        // hit, 1 before the third and 9 before the eleventh.
        EXPECT_EQ(Count(GoalType::CUPBOARD), std::max(hit - 1, 0));
        MatchBeside(*cupboard);
        Step(hit % 2 * 30); // also while the doors still open
    }
    EXPECT_EQ(Count(GoalType::CUPBOARD), 10);
    // It is empty but still on the board, and it must take no further hits while it leaves.
    EXPECT_FALSE(cupboard->CanBeHit());
    EXPECT_TRUE(GetBoard().BoardView->HasExplodingObstacles()); // the level waits for it to go
    Step(60);
    StepUntilRest();
    EXPECT_FALSE(cupboard);
    ExpectFullAndInOrder();
}

TEST_F(LockedKindsTest, OnlyTheFirstMatchAtACupboardIsHeldToOneHit)
{
    const Ref<Obstacle> cupboard = Place({.ObstacleType = ObstacleType::CUPBOARD}, 2, 3);
    // Two touches of the opening match cost one hit, from 11 to 10; in the next match both touches
    // count, from 10 to 8.
    MatchBeside(*cupboard, 2);
    EXPECT_EQ(cupboard->HitsRemaining, 10);
    MatchBeside(*cupboard, 2);
    EXPECT_EQ(cupboard->HitsRemaining, 8);
}

TEST_F(LockedKindsTest, WhatStrikesHardestEmptiesACupboardAtOnce)
{
    // Strikes a cupboard that is still closed, one opened 3 frames ago and one that has had 60
    // frames to open.
    for (const int framesAfterOpening : {0, 3, 60})
    {
        SCOPED_TRACE(framesAfterOpening);
        // Clearing the world makes Place load a new board, and the goal counter starts at 0 again.
        World::Clear();
        const Ref<Obstacle> cupboard = Place({.ObstacleType = ObstacleType::CUPBOARD}, 2, 3);
        if (framesAfterOpening > 0)
            MatchBeside(*cupboard);
        Step(framesAfterOpening);
        // 99 is far more than it holds, yet the goal may rise only to 10, and the match after it
        // must add nothing.
        MatchBeside(*cupboard, 1, 99);
        EXPECT_EQ(Count(GoalType::CUPBOARD), 10);
        MatchBeside(*cupboard);
        Step(120);
        EXPECT_FALSE(cupboard);
        EXPECT_EQ(Count(GoalType::CUPBOARD), 10);
    }
}

TEST_F(LockedKindsTest, ARocketOfACombinationOpensACupboardOnce)
{
    const Ref<Obstacle> cupboard = Place({.ObstacleType = ObstacleType::CUPBOARD}, 2, 3);
    // The top right corner of the board, so the combination lies well away from the cupboard at
    // (2, 3).
    HitterInfo far({7, 8});
    ComboRocket rocket(far);
    // One rocket passes three of its cells, and the hits go from 11 to 10 instead of 8.
    for (int tile = 0; tile < 3; ++tile)
        cupboard->OnTileMatched(&rocket, 1);
    EXPECT_EQ(cupboard->HitsRemaining, 10);
}

TEST_F(LockedKindsTest, ABowlingBoxMindsMatchesOnceItsLidIsOff)
{
    const Ref<Obstacle> box = Place({.ObstacleType = ObstacleType::BOWLINGBOX}, 3, 3);
    // With the lid on, a match leaves all six hits in place.
    MatchBeside(*box);
    EXPECT_EQ(box->HitsRemaining, 6);
    // Runs along row 3, where the box stands, and takes the first hit. After that, one match that
    // touches the box twice costs one hit, from 5 to 4.
    PowerupsFactory::Instance->CreateHorizontalRocket({0, 3}, nullptr, false);
    StepUntilRest();
    EXPECT_EQ(box->HitsRemaining, 5);
    MatchBeside(*box, 2);
    EXPECT_EQ(box->HitsRemaining, 4);
    EXPECT_EQ(Count(GoalType::BOWLINGBOX), 1);
}

TEST_F(LockedKindsTest, AnIceMachineFreesItsFarthestCellWithEachHit)
{
    // A direction together with the step that leads from one cell of the machine to the next.
    struct Way
    {
        Directions Direction;
        BoardPos Step;
    };
    for (const Way way : {Way{Directions::UP, {0, 1}}, Way{Directions::DOWN, {0, -1}}, Way{Directions::LEFT, {-1, 0}},
                          Way{Directions::RIGHT, {1, 0}}})
    {
        SCOPED_TRACE(NameOf(way.Direction));
        World::Clear();
        // The long side has to follow the direction, so UP and DOWN give 1 by 4 while LEFT and
        // RIGHT give 4 by 1.
        const bool isUpright = way.Step.Y != 0;
        const ObstacleInfo info{.ObstacleType = ObstacleType::ICEMACHINE,
                                .Width = isUpright ? 1 : 4,
                                .Height = isUpright ? 4 : 1,
                                .Direction = way.Direction};
        // From (4, 4) each direction stays on the board: three steps right end in column 7, the
        // last one, and three steps left or down end at 1.
        const Ref<Obstacle> machine = Place(info, 4, 4);
        // Cells are counted from (4, 4) along the direction, so for LEFT cell 3 is (1, 4).
        const auto isFilled = [&](int cell)
        { return At(4 + way.Step.X * cell, 4 + way.Step.Y * cell).HasObstacle(ObstacleType::ICEMACHINE); };
        // Four cells but three hits: the cell at (4, 4) is not one that a hit frees.
        EXPECT_EQ(machine->HitsRemaining, 3);
        EXPECT_TRUE(isFilled(3));

        MatchBeside(*machine, 2); // twice at the same match
        EXPECT_TRUE(isFilled(3)); // until it is chewed
        // One hit has been taken, so only the farthest cell may be free by now.
        Step(20);
        EXPECT_FALSE(isFilled(3));
        EXPECT_TRUE(isFilled(2));
    }
}

TEST_F(LockedKindsTest, AnIceMachineChewsOneBiteAfterTheOtherAndTakesNoMoreThanItHas)
{
    const ObstacleInfo info{
        .ObstacleType = ObstacleType::ICEMACHINE, .Width = 1, .Height = 4, .Direction = Directions::UP};
    const Ref<Obstacle> machine = Place(info, 2, 1);
    // Five matches meet three hits, and the count has to stop at 0 instead of going to -2.
    for (int match = 0; match < 5; ++match)
        MatchBeside(*machine);
    EXPECT_EQ(machine->HitsRemaining, 0);
    // All three hits were taken at once, but the cells go one at a time: it covers (2, 1) to (2,
    // 4), and after 20 frames only the top one is free.
    Step(20);
    EXPECT_FALSE(At(2, 4).HasObstacle());
    EXPECT_TRUE(At(2, 3).HasObstacle());
    MatchBeside(*machine); // it is full already
    Step(120);
    StepUntilRest();
    EXPECT_FALSE(machine);
    EXPECT_EQ(Count(GoalType::ICEMACHINE), 1);
    ExpectFullAndInOrder();
}

TEST_F(LockedKindsTest, AnIceMachineAcrossItsDirectionIsLeftOut)
{
    // One wide and three high while pointing right, so the length does not follow the direction.
    const ObstacleInfo info{
        .ObstacleType = ObstacleType::ICEMACHINE, .Width = 1, .Height = 3, .Direction = Directions::RIGHT};
    LoadRows(std::vector<std::string>(9, "........"));
    ObstacleFactory::Instance->CreateObstacle(info, 4, 4);
    EXPECT_FALSE(At(4, 4).HasObstacle()); // nothing could ever empty it
    EXPECT_EQ(CountLogged("[IceMachineObstacle] Icemachine_4_4 lies across its Direction."), 1);
}

TEST_F(LockedKindsTest, HoneyHoldsItsPieceOnceItHasSettled)
{
    // Loaded before Place, which then uses this small board instead of its own.
    LoadRows({"....", "....", "...."});
    Tile& tile = At(1, 1);
    const Ref<Obstacle> honey = Place({.ObstacleType = ObstacleType::HONEY}, 1, 1);
    EXPECT_TRUE(tile.ObstacleBlocksMatching());
    // The honey is put back into its arriving state, in which it does not hold the piece and a
    // match beside it is ignored.
    honey->SpawnIn();
    EXPECT_FALSE(tile.ObstacleBlocksMatching());
    MatchBeside(*honey);
    EXPECT_EQ(Count(GoalType::HONEY), 0); // lost
    Step(30);
    EXPECT_TRUE(tile.ObstacleBlocksMatching());
    // The first of these matches removes it, and the second must not count it again.
    MatchBeside(*honey);
    MatchBeside(*honey);
    EXPECT_EQ(Count(GoalType::HONEY), 1);
    EXPECT_FALSE(tile.HasObstacle());
}

TEST_F(LockedKindsTest, PowerupsAloneBreakWhatWearsABolt)
{
    // Goal is NONE for a kind that no goal counts, and Height stays 1 where the table gives no
    // fourth value.
    struct Kind
    {
        ObstacleType Type;
        GoalType Goal;
        int Hits;
        int Height = 1;
    };
    const Kind kinds[] = {{ObstacleType::OWLSTATUE, GoalType::OWLSTATUE, 3},
                          {ObstacleType::SAFE, GoalType::SAFE, 5, 2},
                          {ObstacleType::ROOFTILE, GoalType::ROOFTILE, 1},
                          {ObstacleType::STEELPIPE, GoalType::STEELPIPE, 2, 3},
                          {ObstacleType::CHAIN, GoalType::NONE, 3}};
    for (const Kind& kind : kinds)
    {
        SCOPED_TRACE(NameOf(kind.Type));
        World::Clear();
        const Ref<Obstacle> obstacle = Place(
            {.ObstacleType = kind.Type, .Height = kind.Height, .Direction = Directions::UP, .HitsRemaining = kind.Hits},
            3, 3);
        // In each round a match beside it and a breaking piece must change nothing, and the rocket
        // then takes one hit. A safe with 5 hits reads 5 in the first round and 1 in the last.
        for (int hit = 0; hit < kind.Hits; ++hit)
        {
            MatchBeside(*obstacle);
            // The piece serves only as the hitter; it stays in its own cell at (0, 0).
            At(3, 3).MatchObstacles(At(0, 0).Piece, 1); // a piece that breaks there
            ASSERT_TRUE(obstacle);
            EXPECT_EQ(obstacle->HitsRemaining, kind.Hits - hit);
            // Row 3 holds the obstacle's lowest cell, so one rocket passes it once however tall it
            // is.
            PowerupsFactory::Instance->CreateHorizontalRocket({0, 3}, nullptr, false);
            StepUntilRest();
        }
        EXPECT_FALSE(obstacle);
        // The chain has no goal, so there is no counter to compare.
        if (kind.Goal != GoalType::NONE)
        {
            EXPECT_EQ(Count(kind.Goal), 1);
        }
        ExpectFullAndInOrder();
    }
}

TEST_F(LockedKindsTest, ARetryInTheMiddleOfTheirWorkSetsThemUpAnew)
{
    Load(R"({"Width": 8, "Height": 8, "TotalMoves": 20, "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"],
             "Goals": [{"_goalType": 3, "_threshold": 1000}],
             "Obstacles": [{"ObstacleType": "CUPBOARD"}, {"ObstacleType": "BOWLINGBOX", "PositionX": 4},
                           {"ObstacleType": "ICEMACHINE", "PositionY": 3, "Width": 3, "Height": 1, "Direction": "RIGHT"},
                           {"ObstacleType": "SAFE", "PositionX": 4, "PositionY": 3},
                           {"ObstacleType": "HONEY", "PositionX": 7}]})");
    // Keyed by type, which is enough because the level has one obstacle of each kind; a second of
    // the same kind would overwrite the first.
    std::map<ObstacleType, int> hits;
    for (Obstacle* obstacle : World::All<Obstacle>())
        hits[obstacle->GetObstacleType()] = obstacle->HitsRemaining;
    // From barely touched, through half finished, to more hits than these obstacles have.
    for (const int hitsBefore : {1, 3, 99})
    {
        SCOPED_TRACE(hitsBefore);
        // Every cell is struck in each round, so an obstacle that covers several cells may take
        // several hits per round.
        for (int hit = 0; hit < hitsBefore; ++hit)
            for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
                tile->MatchObstacles(nullptr, 1);
        // Short enough that doors, bites and departures can still be under way when the level
        // restarts.
        Step(4);
        GameModeBase::Instance->ReloadGame();
        Step(60);
        // Work begun before the retry must not keep the new board waiting.
        EXPECT_FALSE(GetBoard().BoardView->HasExplodingObstacles());
        std::map<ObstacleType, int> hitsAnew;
        for (Obstacle* obstacle : World::All<Obstacle>())
            hitsAnew[obstacle->GetObstacleType()] = obstacle->HitsRemaining;
        EXPECT_EQ(hitsAnew, hits);
        EXPECT_EQ(Count(GoalType::CUPBOARD), 0);
    }
}
}
