/*
 * Checks how a board refills: straight down, through holes, diagonally under obstacles and out of
 * spawners. Most tests load a small level from JSON, remove chosen pieces, step until the board is
 * at rest and then compare what stands where. The y coordinate grows upwards, so pieces fall
 * towards row 0. Random holes and the freeze tool at the end look for boards that never come to
 * rest.
 */
#include "BoardTest.h"

#include "engine/core/Random.h"
#include "game/match3/board/FallCalculator.h"
#include "game/match3/debug/DebugMatch3Freeze.h"
#include "game/match3/debug/DebugTools.h"
#include "game/match3/matching/Automatcher.h"

namespace Match3
{
namespace
{
// A goal that nobody reaches: a won level refills no more.
const std::string Colors = R"("Goals": [{"_goalType": 3, "_threshold": 9999}],
    "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"])";

// Pieces only fall here: what they would match on their way is left alone.
class FallTest : public BoardTest
{
protected:
    // Takes the place of the base Load for the tests of this fixture and switches the Automatcher
    // off once the level is there, so that removed pieces are the sole cause of falling.
    void Load(const std::string& level)
    {
        BoardTest::Load(level);
        Automatcher::Instance->SetEnabled(false);
    }
};
}

TEST_F(FallTest, FreshBoardIsFullAndAtRest)
{
    Load(R"({"Width": 7, "Height": 8, )" + Colors + "}");
    EXPECT_TRUE(GetBoard().IsBoardAtRest());
    ExpectFullAndInOrder();
    // The board has 7 x 8 = 56 cells; the other 7 are one for each column.
    EXPECT_EQ(GetBoard().GetTileCountThatCanHavePieces(), 7 + 56);
    EXPECT_FALSE(GetBoard().GetTile(7, 0));
    EXPECT_FALSE(GetBoard().GetTile(0, -1));
}

TEST_F(FallTest, EmptiedColumnRefillsFromAboveWithinASecondAndAHalf)
{
    Load(R"({"Width": 5, "Height": 9, )" + Colors + "}");
    for (int y = 0; y < 9; ++y)
        Remove(2, y);
    // The board must count as moving as soon as the cells are empty, before any step; otherwise
    // StepUntilRest could end at once.
    EXPECT_FALSE(GetBoard().IsBoardAtRest());
    EXPECT_LT(StepUntilRest(), 90);
    ExpectFullAndInOrder();
}

TEST_F(FallTest, PiecesFallThroughHolesInTheBoard)
{
    Load(
        R"({"Width": 3, "Height": 6, "MissingTiles": [{"PositionX": 1, "PositionY": 2}, {"PositionX": 1, "PositionY": 3},
        {"PositionX": 0, "PositionY": 5}], )" +
        Colors + "}");
    // Column 1 lacks rows 2 and 3, so the piece of row 4 is the next one above 1 1 and has to pass
    // both holes.
    const Piece* above = At(1, 4).Piece;
    Remove(1, 1);
    StepUntilRest();
    EXPECT_EQ(At(1, 1).Piece, above);
    EXPECT_FALSE(At(1, 2).Piece);
    ExpectFullAndInOrder();
}

TEST_F(FallTest, PiecesSlideUnderAnObstacleFromTheColumnsPreferredSide)
{
    Load(R"({"Width": 5, "Height": 4, "Obstacles": [{"PositionX": 2, "PositionY": 2, "ObstacleType": "CRATE"}], )" +
         Colors + "}");
    // The crate at 2 2 shuts the way from straight above, so 2 1 can be filled from 1 2 or 3 2.
    // Column 2 takes the right one.
    const Piece* fromTheRight = At(3, 2).Piece;
    Remove(2, 1);
    StepUntilRest();
    EXPECT_EQ(At(2, 1).Piece, fromTheRight);
    ExpectFullAndInOrder();
}

TEST_F(FallTest, SpawnersDropTheirQueuesFirst)
{
    Load(R"({"Width": 6, "Height": 3, "ColumnSpecifiedPieces": [{"Column": 1, "Pieces": [{"PieceType": "BOMB"},
        {"PieceType": "DISCO", "ColorType": "RED"}]}], )" +
         Colors + "}");
    // The two upper cells of column 1 are emptied. The first in the queue, the bomb, falls to the
    // lower one and the disco comes to lie on it.
    Remove(1, 2);
    Remove(1, 1);
    StepUntilRest();
    EXPECT_EQ(At(1, 1).Piece->GetPieceType(), PieceType::BOMB);
    EXPECT_EQ(At(1, 2).Piece->GetPieceType(), PieceType::DISCO);
    EXPECT_EQ(At(1, 2).Piece->GetColorType(), PieceType::RED);
}

TEST_F(FallTest, SpawnerStandsOverTheFirstRealCellOfItsColumn)
{
    Load(
        R"({"Width": 2, "Height": 5, "MissingTiles": [{"PositionX": 0, "PositionY": 4}, {"PositionX": 0, "PositionY": 3}], )" +
        Colors + "}");
    // Column 0 ends at row 2, so its spawner stands at row 3, in the hole. Column 1 is whole and
    // has its spawner at row 5, above the board.
    EXPECT_TRUE(World::Find("PieceSpawner_0_3"));
    EXPECT_TRUE(World::Find("PieceSpawner_1_5"));
    Remove(0, 2);
    StepUntilRest();
    ExpectFullAndInOrder();
}

// Something else took the cell that it was for: nothing can get past the crates, though a spawner in a hole is loaded.
TEST_F(FallTest, APieceThatWaitsInItsSpawnerKeepsNoBoardFromRest)
{
    Load(R"({"Width": 3, "Height": 4, "MissingTiles": [{"PositionX": 0, "PositionY": 3}],
        "Obstacles": [{"ObstacleType": "CRATE", "PositionX": 1, "PositionY": 3},
                      {"ObstacleType": "CRATE", "PositionX": 2, "PositionY": 3}], )" +
         Colors + "}");
    StepUntilRest();
    Object& tool = Object::Create("Tool");
    auto& replace = tool.Add<DebugReplacePiece>();
    // While falling is paused, the emptied cell is filled by the replacement below and not by the
    // piece in the spawner, which then has nowhere to go. Pause and Resume name the same object.
    FallCalculator::Instance->Pause(tool);
    Remove(0, 2);
    Step(2);
    replace.Run({0, 2}, PieceType::RED);
    Step(2);
    FallCalculator::Instance->Resume(tool);
    StepUntilRest();
    // Empties a cell under a crate, to see that the board still moves and comes to rest
    // afterwards.
    Remove(1, 2);
    StepUntilRest();
}

// Nothing comes from the bag itself, whichever end is chained.
TEST_F(FallTest, PiecesSlideUnderTheFreeEndOfAChainedBag)
{
    // With left 0 the bag lies on columns 0 and 1 and the chain on 0; with left 1 it lies on 1 and
    // 2 and the chain on 2. The free end is thus over 1 0 both times.
    for (const int left : {0, 1})
    {
        Load(fmt::format(R"({{"Width": 3, "Height": 2,
            "Obstacles": [{{"ObstacleType": "CHAIN", "PositionX": {}, "PositionY": 1}}],
            "SpecifiedPieces": [{{"PositionX": {}, "PositionY": 1, "PieceType": "GUMMY_CONTAINER_HORIZONTAL"}}], {}}})",
                         2 * left, left, Colors));
        const Piece* bag = At(1, 1).Piece;
        Remove(left, 0);
        Remove(left + 1, 0);
        StepUntilRest();
        EXPECT_EQ(At(1, 1).Piece, bag);
        EXPECT_TRUE(At(1, 0).Piece);
    }
}

TEST_F(FallTest, ASpawnerUnderACurtainGoesOnFillingWhatLiesBelow)
{
    // The curtain covers the hole at 0 3 and the spawner in it. Nothing is matched here, so it
    // stays closed throughout.
    Load(R"({"Width": 3, "Height": 5, "MissingTiles": [{"PositionX": 0, "PositionY": 3}],
        "OnBoardPieceSpawners": [{"PositionX": 0, "PositionY": 3}],
        "Obstacles": [{"ObstacleType": "CURTAIN", "PositionX": 0, "PositionY": 3, "Width": 2, "Height": 2,
                       "ColorType": "RED", "HitsRemaining": 9}], )" +
         Colors + "}");
    StepUntilRest();
    Remove(0, 2);
    StepUntilRest();
    EXPECT_TRUE(At(0, 2).Piece);
}

TEST_F(FallTest, BigDuckFallsAsOneOverUnevenGround)
{
    Load(
        R"({"Width": 4, "Height": 6, "SpecifiedPieces": [{"PositionX": 1, "PositionY": 3, "PieceType": "BIGDUCK"}], )" +
        Colors + "}");
    Piece* duck = At(1, 3).Piece;
    ASSERT_EQ(duck->GetTetheredPieces().size(), 4u);
    // The duck is two cells wide and rests on 1 2 and 2 2, so one free cell must not let it down.
    Remove(1, 2); // only half of its way is free
    StepUntilRest();
    EXPECT_EQ(duck->Tile, &At(1, 3));
    // A piece may have slid in from beside in the meantime; both cells must be free at once for
    // the duck to fall.
    if (At(1, 2).Piece)
        Remove(1, 2);
    Remove(2, 2);
    StepUntilRest();
    EXPECT_EQ(duck->Tile, &At(1, 2));
    for (const Ref<Piece>& part : duck->GetTetheredPieces())
        EXPECT_EQ(part->Tile->BoardPos - duck->Tile->BoardPos, part->OffsetFromMaster);
}

TEST_F(FallTest, PiecesOffTheBoardOrOnEachOtherAreLeftOut)
{
    // Column 9 is off the board. The bomb and the second red piece give no position and both mean
    // 0 0, where the first one stays. The duck at 2 2 would reach over the edge.
    Load(R"({"Width": 3, "Height": 3, "SpecifiedPieces": [{"PositionX": 9, "PieceType": "RED"}, {"PieceType": "BOMB"},
        {"PieceType": "RED"}, {"PositionX": 2, "PositionY": 2, "PieceType": "BIGDUCK"}], )" +
         Colors + "}");
    EXPECT_EQ(At(0, 0).Piece->GetPieceType(), PieceType::BOMB);
    StepUntilRest();
    ExpectFullAndInOrder();
}

TEST_F(BoardTest, ManyRandomHolesAlwaysComeToRest)
{
    // A fixed seed gives the same holes in each run. This test uses BoardTest itself, so matches
    // stay switched on here.
    Random::Seed(7);
    Load(
        R"({"Width": 9, "Height": 11, "MissingTiles": [{"PositionX": 4, "PositionY": 5}, {"PositionX": 4, "PositionY": 6}],
        "Obstacles": [{"PositionX": 1, "PositionY": 7, "ObstacleType": "CRATE"},
                      {"PositionX": 7, "PositionY": 7, "ObstacleType": "CRATE"}], )" +
        Colors + "}");
    for (int round = 0; round < 40; ++round)
    {
        // Pieces still falling and those in holes are spared, so a removal hits cells at rest
        // while others around them may be moving.
        for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
            if (tile->Piece && tile->Piece->IsAtRest() && !tile->IsMissingTile && Random::Play().Chance(0.3f))
                Remove(tile->BoardPos.X, tile->BoardPos.Y);
        // The pause differs from round to round, so new holes open at different stages of a fall.
        Step(Random::Play().Integer(1, 30));
    }
    StepUntilRest();
    ExpectFullAndInOrder();
}

TEST_F(FallTest, PieceHitInTheFrameOfItsEndLeavesTheBoardAlive)
{
    Load(R"({"Width": 3, "Height": 3, )" + Colors + "}");
    Object::Create("Freeze").Add<DebugMatch3Freeze>().Run();
    Step(2);
    StepUntilRest();
    ExpectFullAndInOrder();
}
}
