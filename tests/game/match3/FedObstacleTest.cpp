/*
 * Checks the obstacles that are worn down by collected pieces: curtains, drills and treasure maps.
 * Feed reports matches to the PieceCollectionManager, which sends a FlyingPiece for each one that
 * an obstacle can still use; hits go down when the pieces arrive, so the tests step frames between
 * feeding and checking. The remaining tests cover wrong sizes, powerups, pieces that lie half
 * under a map, and a board cleared while things are still in flight.
 */
#include "BoardTest.h"

#include "game/match3/goals/GoalsManager.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/obstacles/DrillObstacle.h"
#include "game/match3/obstacles/HelperObstacle.h"
#include "game/match3/obstacles/ObstacleFactory.h"
#include "game/match3/pieces/FlyingPiece.h"
#include "game/match3/powerups/PowerupsFactory.h"

// Curtains, drills and treasure maps: matched pieces fly to them, and nothing else does anything to them.
namespace Match3
{
namespace
{
class FedObstacleTest : public BoardTest
{
protected:
    // Rows has a default initializer and is therefore ready before this body runs.
    FedObstacleTest() { LoadRows(Rows); }

    static Ref<PieceCollectObstacle> Place(const ObstacleInfo& info, int x, int y)
    {
        // The result is empty if the factory made an obstacle that does not collect pieces.
        return dynamic_cast<PieceCollectObstacle*>(ObstacleFactory::Instance->CreateObstacle(info, x, y));
    }
    // As many match as that, one on each cell of the lowest row.
    static void Feed(PieceType type, int count)
    {
        // The pieces on these cells are not removed and need not be of the given type: a match is
        // merely reported. The count must not exceed the 8 columns.
        for (int x = 0; x < count; ++x)
            PieceCollectionManager::Instance->NofityMatch(PieceInfo(type), &At(x, 0), {});
    }
    static void ExpectFree(int x, int y, int width, int height)
    {
        for (int column = x; column < x + width; ++column)
            for (int row = y; row < y + height; ++row)
                EXPECT_FALSE(At(column, row).HasObstacle()) << column << " " << row;
    }

    // One move is there, so that nobody shuffles.
    const std::vector<std::string> Rows{"RR.R....", "........", "........", "........", "........",
                                        "........", "........", "........", "........"};
    // The usual curtain of these tests; where other values are needed, a copy is changed.
    const ObstacleInfo RedCurtain{.ObstacleType = ObstacleType::CURTAIN,
                                  .ColorType = PieceType::RED,
                                  .Width = 3,
                                  .Height = 2,
                                  .HitsRemaining = 5};
};
}

TEST_F(FedObstacleTest, ACurtainOfFiveOpensAfterFiveHeartsAndASixthFliesNowhere)
{
    const Ref<PieceCollectObstacle> curtain = Place(RedCurtain, 2, 4);
    EXPECT_EQ(World::All<HelperObstacle>().size(), 5u);
    // Kept to see later that the curtain opens on the same piece that it covered.
    const Ref<Piece> covered = At(3, 4).Piece;

    Feed(PieceType::BLUE, 2);
    // Six hearts are matched but five fly, although HitsRemaining is still 5: those on their way
    // must already count against what the curtain wants, or too many would be sent.
    Feed(PieceType::RED, 6);
    EXPECT_EQ(World::All<FlyingPiece>().size(), 5u);
    EXPECT_EQ(curtain->HitsRemaining, 5); // they are still on their way
    // Too early for the curtain to be gone, even though enough hearts are in the air.
    Step(30);
    EXPECT_TRUE(curtain);
    StepUntilRest();
    Step(60);
    StepUntilRest();
    EXPECT_FALSE(curtain);
    ExpectFree(2, 4, 3, 2);
    EXPECT_EQ(At(3, 4).Piece, covered);
    ExpectFullAndInOrder();
}

TEST_F(FedObstacleTest, PowerupsNeitherHurtACurtainNorWhatItCovers)
{
    ObstacleInfo thick = RedCurtain;
    thick.HitsRemaining = 1000; // hearts that come in and match still feed it
    const Ref<PieceCollectObstacle> curtain = Place(thick, 2, 4);
    std::vector<Ref<Piece>> covered;
    for (const Ref<Tile>& tile : curtain->Tiles)
        covered.push_back(tile->Piece);
    PowerupsFactory& powerups = *PowerupsFactory::Instance;
    // The rocket runs along row 4, through the curtain's lower row, the bomb goes off just below
    // it and the combined one above it. The disco bomb waits until these are done.
    powerups.CreateHorizontalRocket({0, 4}, nullptr, false);
    powerups.CreateBomb({3, 3}, false, false);
    powerups.CreateRocketBomb(At(3, 7), *At(4, 7).Piece);
    StepUntilRest();
    powerups.CreateDiscoBomb({0, 0});
    StepUntilRest();
    ASSERT_TRUE(curtain);
    // Both lists follow the order of curtain->Tiles, so each piece is compared with the cell it
    // lay on before.
    for (std::size_t place = 0; place < covered.size(); ++place)
        EXPECT_TRUE(covered[place] && curtain->Tiles[place]->Piece == covered[place]) << place;
}

TEST_F(FedObstacleTest, WhatCannotStandIsReportedAndLeavesItsCellsFree)
{
    struct Mistake
    {
        ObstacleType Type;
        int Width;
        int Height;
        const char* Line;
    };
    // The curtain is too narrow and the map too flat, though both have several cells. The last
    // drill has a valid shape, but lies flat while its Direction is UP.
    constexpr Mistake Mistakes[] = {
        {ObstacleType::CURTAIN, 1, 4, "[CurtainObstacle] Curtain_2_4 is too small. Please set it to a minimum of 2x2"},
        {ObstacleType::TREASUREMAP, 3, 1,
         "[TreasureMapObstacle] Treasuremap_2_4 is too small. Please set it to a minimum of 2x2"},
        {ObstacleType::DRILL, 2, 2,
         "[DrillObstacle] Drill_2_4 has equal width and height. Please set it so that they are not the same values."},
        {ObstacleType::DRILL, 2, 1, "[DrillObstacle] Drill_2_4 lies across its Direction."},
    };
    for (const Mistake& mistake : Mistakes)
    {
        const Ref<PieceCollectObstacle> obstacle = Place({.ObstacleType = mistake.Type,
                                                          .ColorType = PieceType::RED,
                                                          .Width = mistake.Width,
                                                          .Height = mistake.Height,
                                                          .Direction = Directions::UP,
                                                          .HitsRemaining = 3},
                                                         2, 4);
        // 3 x 4 cells take in the widest and the tallest of the mistakes. The cells must be free
        // at once, while the obstacle itself may last until the next step.
        ExpectFree(2, 4, 3, 4);
        // A rejected obstacle must not attract pieces either.
        Feed(PieceType::RED, 1);
        EXPECT_TRUE(World::All<FlyingPiece>().empty());
        Step();
        EXPECT_FALSE(obstacle);
        EXPECT_EQ(CountLogged(mistake.Line), 1) << mistake.Line;
    }
}

TEST_F(FedObstacleTest, ADrillClearsItsLaneAndNothingBehindIt)
{
    struct Way
    {
        Directions Direction;
        BoardPos Step;
    };
    constexpr Way Ways[] = {
        {Directions::UP, Up}, {Directions::DOWN, Down}, {Directions::LEFT, Left}, {Directions::RIGHT, Right}};
    for (const Way& way : Ways)
    {
        SCOPED_TRACE(NameOf(way.Direction));
        World::Clear();
        LoadRows(Rows);
        const BoardPos start{4, 4};
        const bool isUpright = way.Step.X == 0;
        std::vector<BoardPos> lane;
        // Collects the cells from the start to the edge: to the right these are 4 4, 5 4, 6 4 and
        // 7 4.
        for (BoardPos pos = start; GetBoard().GetTile(pos); pos = pos + way.Step)
            lane.push_back(pos);
        // The drill is two cells long and lies on the first two of its lane, so their pieces have
        // to go.
        for (const BoardPos pos : {lane[0], lane[1]})
            Remove(pos.X, pos.Y);
        // Grass goes on the whole lane, also where the drill will lie, and on one cell behind it,
        // to show how far the drill works.
        for (const BoardPos pos : lane)
            ObstacleFactory::Instance->CreateObstacle(ObstacleType::GRASS_2, PieceType::NONE, pos.X, pos.Y);
        const BoardPos behind{start.X - way.Step.X, start.Y - way.Step.Y};
        ObstacleFactory::Instance->CreateObstacle(ObstacleType::GRASS_2, PieceType::NONE, behind.X, behind.Y);
        const Ref<PieceCollectObstacle> drill = Place({.ObstacleType = ObstacleType::DRILL,
                                                       .ColorType = PieceType::RED,
                                                       .Width = isUpright ? 1 : 2,
                                                       .Height = isUpright ? 2 : 1,
                                                       .Direction = way.Direction,
                                                       .HitsRemaining = 4},
                                                      start.X, start.Y);
        // Three of four hits arrive and leave 1, so the drill must still be in place.
        Feed(PieceType::RED, 3);
        Step(60);
        EXPECT_EQ(drill->HitsRemaining, 1);
        // One more is enough; the other two must do no harm.
        Feed(PieceType::RED, 3);
        Step(45);
        // The board may not count as at rest while the drill is under way, or play could go on too
        // soon.
        EXPECT_FALSE(GetBoard().IsBoardAtRest());
        StepUntilRest();
        Step(60);
        EXPECT_FALSE(drill);
        for (const BoardPos pos : lane)
            EXPECT_FALSE(At(pos.X, pos.Y).HasObstacle()) << pos.X << " " << pos.Y;
        EXPECT_TRUE(At(behind.X, behind.Y).HasObstacle(ObstacleType::GRASS_2));
        StepUntilRest();
        ExpectFullAndInOrder();
    }
}

TEST_F(FedObstacleTest, ATreasureMapTakesABottleForEachCellAndCountsWhenItHasFlownToItsGoal)
{
    // No hits are given: the map works them out from its size, 3 x 2 = 6. Of seven bottles six
    // fly, and the red matches send nothing.
    const Ref<PieceCollectObstacle> map =
        Place({.ObstacleType = ObstacleType::TREASUREMAP, .Width = 3, .Height = 2}, 2, 4);
    Feed(PieceType::RED, 2);
    Feed(PieceType::TREASUREBOTTLE, 7);
    EXPECT_EQ(World::All<FlyingPiece>().size(), 6u);
    const auto count = [] { return GoalsManager::Instance->GetCurrentVal(GoalType::TREASUREMAP, PieceType::NONE); };
    Step(50);
    ASSERT_TRUE(map);
    // All bottles have come in, but the goal does not count yet: that happens when the map itself
    // has arrived there.
    EXPECT_EQ(map->HitsRemaining, 0);
    EXPECT_EQ(count(), 0);
    Step(180);
    EXPECT_FALSE(map);
    EXPECT_EQ(count(), 1);
    ExpectFree(2, 4, 3, 2);
}

TEST_F(FedObstacleTest, WhatLiesHalfUnderAMapStaysAndOthersFallPastIt)
{
    // The bag lies on columns 2 and 3. A map at 1 covers its left half, a map at 3 its right half.
    for (const int left : {1, 3}) // under one half or the other
    {
        SCOPED_TRACE(left);
        Load(fmt::format(R"({{"Width": 6, "Height": 8, "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"],
                              "TotalMoves": 9, "Goals": [{{"_goalType": 3, "_threshold": 99}}],
                              "SpecifiedPieces": [{{"PositionX": 2, "PositionY": 4,
                                                    "PieceType": "GUMMY_CONTAINER_HORIZONTAL"}}],
                              "Obstacles": [{{"PositionX": {}, "PositionY": 4, "ObstacleType": "TREASUREMAP",
                                              "Width": 2, "Height": 2}}]}})",
                         left));
        Remove(2, 3);
        Remove(3, 3);
        StepUntilRest();
        EXPECT_EQ(At(2, 4).Piece->GetPieceType(), PieceType::GUMMY_CONTAINER_HORIZONTAL);
        // The cell under the uncovered half has to be filled past the bag: 3 3 when the map is on
        // the left, 2 3 when it is on the right.
        EXPECT_TRUE(At(left == 1 ? 3 : 2, 3).Piece);
    }
}

TEST_F(FedObstacleTest, ARetryWhilePiecesFlyOrADrillIsOffStartsACleanBoard)
{
    Place(RedCurtain, 2, 4);
    // Makes room for the upright drill, which needs one hit and will thus start after a single
    // green piece.
    Remove(0, 5);
    Remove(0, 6);
    Place({.ObstacleType = ObstacleType::DRILL,
           .ColorType = PieceType::GREEN,
           .Width = 1,
           .Height = 2,
           .Direction = Directions::UP,
           .HitsRemaining = 1},
          0, 5);
    Feed(PieceType::GREEN, 1);
    Step(58); // the drill has left its place
    // Sent late, so that hearts are in the air together with the moving drill when the board is
    // cleared.
    Feed(PieceType::RED, 4);
    Step(5);
    GetBoard().Clear();
    Step();
    EXPECT_TRUE(World::All<FlyingPiece>(true).empty());
    EXPECT_TRUE(World::All<Obstacle>(true).empty());
    // The curtain wanted five and four were sent, so one would still be wanted if the manager kept
    // its demand after the board was cleared.
    EXPECT_FALSE(PieceCollectionManager::Instance->GetCollectableTotalRemaining(PieceType::RED));
}
}
