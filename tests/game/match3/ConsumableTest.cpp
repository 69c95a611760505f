/*
 * Uses consumables on a real level and checks how many layers they take and from where. Use goes
 * the player's way: wait for the turn, select, apply to a tile, and step until the input rests
 * again. The crates begin with three layers, so a single hit can be told from none and from
 * several.
 */
#include "BoardTest.h"

#include "game/match3/consumables/ConsumableType.h"
#include "game/match3/input/Match3HandlePlayerClicks.h"
#include "game/match3/obstacles/Obstacle.h"

using namespace Match3;

namespace
{
class ConsumableTest : public BoardTest
{
protected:
    void Use(ConsumableType type, Tile& target)
    {
        // Casting to a reference throws if the scene has another kind of input, so a wrong setup
        // ends the test here.
        auto& input = dynamic_cast<Match3HandlePlayerClicks&>(*HandlePlayerClicks::Instance);
        StepUntilPlayersTurn();
        input.SelectConsumable(static_cast<int>(type));
        // If the selection fails, Use ends here and nothing is applied.
        ASSERT_EQ(input.GetInputState(), "CONSUMABLE_SELECTED");
        input.UseConsumable(&target);
        // Waits at most 300 frames. The extra step afterwards lets the input return to rest.
        for (int frame = 0; frame < 300 && input.ConsumableRunning(); ++frame)
            Step();
        EXPECT_FALSE(input.ConsumableRunning());
        Step();
        EXPECT_TRUE(input.IsAtRest());
    }
};

constexpr const char* CratesAllOver = R"({"Width": 4, "Height": 4, "Obstacles": [
    {"PositionX": 0, "PositionY": 1, "ObstacleType": "CRATE_3"}, {"PositionX": 2, "PositionY": 1, "ObstacleType": "CRATE_3"},
    {"PositionX": 3, "PositionY": 1, "ObstacleType": "CRATE_3"}, {"PositionX": 0, "PositionY": 2, "ObstacleType": "CRATE_3"},
    {"PositionX": 2, "PositionY": 3, "ObstacleType": "CRATE_3"}],
    "Goals": [{"_goalType": 8, "_threshold": 5, "_colorPieceType": "DISCO"}],
    "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"]})";

// Counts the hits left on the topmost obstacle, with 0 for a tile that has none.
int LayersAt(const Tile& tile)
{
    return tile.HasObstacle() ? tile.GetObstacleOnTop()->HitsRemaining : 0;
}
}

TEST_F(ConsumableTest, RowSweepBreaksOneLayerOfEachCrateInItsRow)
{
    Load(CratesAllOver);
    StepUntilRest();
    // The target has no crate of its own. The sweep still reaches those at columns 0, 2 and 3,
    // which go from 3 to 2.
    Use(ConsumableType::SWEEP_HORIZONTAL, At(1, 1));
    for (const int column : {0, 2, 3})
        EXPECT_EQ(LayersAt(At(column, 1)), 2) << column;
    EXPECT_EQ(LayersAt(At(0, 2)), 3);
    EXPECT_EQ(LayersAt(At(2, 3)), 3);
}

TEST_F(ConsumableTest, ColumnSweepBreaksOneLayerOfEachCrateInItsColumn)
{
    Load(CratesAllOver);
    StepUntilRest();
    Use(ConsumableType::SWEEP_VERTICAL, At(0, 0));
    // Both crates of column 0 lose a layer, the second one too, so the first does not stop the
    // sweep.
    EXPECT_EQ(LayersAt(At(0, 1)), 2);
    EXPECT_EQ(LayersAt(At(0, 2)), 2);
    EXPECT_EQ(LayersAt(At(2, 1)), 3);
}

TEST_F(ConsumableTest, HammerBreaksOneLayerAndNothingBeside)
{
    Load(CratesAllOver);
    StepUntilRest();
    Use(ConsumableType::HAMMER, At(2, 1));
    EXPECT_EQ(LayersAt(At(2, 1)), 2);
    // The crate right beside the target keeps all three layers.
    EXPECT_EQ(LayersAt(At(3, 1)), 3);
}

TEST_F(ConsumableTest, HammerMowsTheGrassBelowADuck)
{
    Load(R"({"Width": 3, "Height": 3, "SpecifiedPieces": [{"PositionX": 1, "PositionY": 1, "PieceType": "DUCK"}],
        "Obstacles": [{"PositionX": 1, "PositionY": 1, "ObstacleType": "GRASS"}],
        "Goals": [{"_goalType": 15, "_threshold": 1}], "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED", "PURPLE"]})");
    StepUntilRest();
    Use(ConsumableType::HAMMER, At(1, 1));
    EXPECT_FALSE(At(1, 1).HasObstacle());
    // The hit goes through to the grass, and the duck that shares the tile stays.
    EXPECT_TRUE(At(1, 1).Piece->IsIndestructibleObstaclePiece());
}
