/*
 * Puts obstacles on a small board and checks how they give way part by part under adjacent
 * matches, direct strikes and finished moves. A typical test loads a quiet board, clears room for
 * one obstacle, hits it, and reads its remaining hits next to the goal count. The source of a hit
 * matters: a shared Match can count as a single blow however many sides it touches, while strikes
 * without a source count afresh. Breaking takes frames, so tests step the world between a hit and
 * its result, and a Ref that turns false shows that the obstacle is gone.
 */
#include "BoardTest.h"

#include "game/match3/goals/GoalsManager.h"
#include "game/match3/input/Match3HandlePlayerClicks.h"
#include "game/match3/obstacles/LightbulbObstacle.h"
#include "game/match3/obstacles/MoleBoxObstacle.h"
#include "game/match3/obstacles/ObstacleFactory.h"
#include "game/match3/obstacles/PotionsObstacle.h"
#include "game/match3/obstacles/SoilObstacle.h"
#include "game/match3/obstacles/TeacupShelfObstacle.h"
#include "game/match3/powerups/PowerupsFactory.h"
#include "game/match3/session/GameModeMatch3.h"

// Obstacles that go one part at a time: potions, bulbs, moles, soil and teacups.
namespace Match3
{
namespace
{
// Two moves stand ready in the top row, far from what is tested: (3, 8) and (5, 8) to the left.
constexpr const char* TopRow = "RR.R.....";
// y grows upward from here, so the top row of the nine is y = 8.
constexpr int Bottom = 0;

class ObstaclePartsTest : public BoardTest
{
protected:
    // LoadRows takes the top row first: rows[0] is y = 8 and rows[8] is y = 0. Waiting for rest
    // keeps the start of the board from mixing with what a test then measures.
    void LoadBoard()
    {
        std::vector<std::string> rows(9, ".........");
        rows[0] = TopRow;
        LoadRows(rows);
        StepUntilRest();
    }
    // Clears the pieces from the cells first, so that the obstacle finds them free, then creates
    // it at pos and steps once to let it set itself up. An empty list stands for pos alone. The
    // cells must agree with the shape in info, since they only say what to clear. A wrong Kind
    // fails the expectation and gives back an empty Ref.
    template <class Kind>
    Ref<Kind> Place(const ObstacleInfo& info, BoardPos pos, std::vector<BoardPos> cells)
    {
        if (cells.empty())
            cells.push_back(pos);
        for (const BoardPos cell : cells)
            Remove(cell.X, cell.Y);
        auto* obstacle = dynamic_cast<Kind*>(ObstacleFactory::Instance->CreateObstacle(info, pos.X, pos.Y));
        EXPECT_TRUE(obstacle);
        Step();
        return obstacle;
    }
    // The corner is the lower left one, and the cells run up one column after another: Area({3,
    // 0}, 2, 2) gives (3, 0), (3, 1), (4, 0), (4, 1).
    static std::vector<BoardPos> Area(BoardPos corner, int width, int height)
    {
        std::vector<BoardPos> cells;
        for (int x = 0; x < width; ++x)
            for (int y = 0; y < height; ++y)
                cells.push_back(corner + BoardPos{x, y});
        return cells;
    }
    // For obstacles whose shape is a list of cells, which need not form a rectangle or even touch.
    static ObstacleInfo Patch(ObstacleType type, const std::vector<BoardPos>& cells)
    {
        ObstacleInfo info{.ObstacleType = type};
        for (const BoardPos cell : cells)
            info.TilePositions.push_back({cell.X, cell.Y});
        return info;
    }
    // A match of whatever piece of this colour is found first.
    static SharedMatch MatchOf(PieceType color)
    {
        // A fresh Match each time, so two calls make two separate sources even for the same
        // colour. Keep the result in a variable to let one match touch several cells. If no piece
        // has the colour, Tiles stays empty.
        auto match = std::make_shared<Match>();
        for (const Ref<Tile>& tile : GetBoard().GetAllTiles())
            if (match->Tiles.empty() && tile->Piece && tile->Piece->GetPieceType() == color)
                match->Tiles.push_back(tile);
        return match;
    }
    // Builds its own match, so repeated calls on one cell are separate blows and not one match
    // seen from several sides.
    static void MatchBeside(BoardPos cell, PieceType color, int numHits = 1)
    {
        At(cell.X, cell.Y).MatchObstaclesAdjacent(MatchOf(color), numHits);
    }
    // The null source has no colour and is not remembered, so it gets past colour rules and can be
    // repeated at once, as a powerup's blow would.
    static void Strike(BoardPos cell, int numHits = 1) { At(cell.X, cell.Y).MatchObstacles(nullptr, numHits); }
    // A real swap through the input: the red piece from (3, 8) lands on (2, 8) and completes three
    // with (0, 8) and (1, 8). It relies on TopRow, so LoadBoard has to come first.
    static void MoveAtTheTop()
    {
        auto& input = dynamic_cast<Match3HandlePlayerClicks&>(*HandlePlayerClicks::Instance);
        input.Swap(At(3, 8), At(2, 8));
    }
    static int Count(GoalType goal, PieceType color = PieceType::NONE)
    {
        return GoalsManager::Instance->GetCurrentVal(goal, color);
    }
};
}

// --- Potions --------------------------------------------------------------------------------------------------------

TEST_F(ObstaclePartsTest, AMatchBreaksThePotionOfItsColourAndAPowerupAnyPotion)
{
    LoadBoard();
    const std::vector<BoardPos> cells = Area({3, Bottom}, 2, 2);
    const Ref<PotionsObstacle> cabinet = Place<PotionsObstacle>({.ObstacleType = ObstacleType::POTIONS}, {3, 0}, cells);
    // Reads 0 once the cabinet is gone, so a check that fails doesn't go on to use an empty Ref.
    const auto left = [&] { return cabinet ? cabinet->HitsRemaining : 0; };

    // One match shared by the four cells below: it takes a single potion, from 4 to 3, and not one
    // for each side.
    const SharedMatch blue = MatchOf(PieceType::BLUE);
    for (const BoardPos cell : cells) // on several sides
        At(cell.X, cell.Y).MatchObstaclesAdjacent(blue, 1);
    EXPECT_EQ(left(), 3);
    MatchBeside({3, 0}, PieceType::BLUE); // the only blue one is gone
    MatchBeside({3, 0}, PieceType::PURPLE);
    At(3, 0).MatchObstaclesAdjacent(nullptr, 1); // a piece that broke on its own has no colour
    EXPECT_EQ(left(), 3);
    Strike({4, 1});
    EXPECT_EQ(left(), 2);
    EXPECT_EQ(Count(GoalType::POTIONS), 2);
    // Far more hits than potions: the two that are left raise the goal from 2 to 4, and the
    // surplus is not counted.
    Strike({4, 1}, 99);
    Step();
    EXPECT_FALSE(cabinet);
    EXPECT_EQ(Count(GoalType::POTIONS), 4);
    for (const BoardPos cell : cells)
        EXPECT_FALSE(At(cell.X, cell.Y).HasObstacle());
}

TEST_F(ObstaclePartsTest, ACabinetOfOneColourNeedsThatColourFourTimes)
{
    LoadBoard();
    const Ref<PotionsObstacle> cabinet = Place<PotionsObstacle>(
        {.ObstacleType = ObstacleType::POTIONS, .ColorType = PieceType::GREEN}, {3, Bottom}, Area({3, Bottom}, 2, 2));
    for (const PieceType color : {PieceType::BLUE, PieceType::RED, PieceType::YELLOW})
        MatchBeside({3, 0}, color);
    EXPECT_EQ(cabinet->HitsRemaining, 4);
    // Each round is a new match, so the four green ones take the four potions one by one. A single
    // shared match would have taken just one.
    for (int count = 0; count < 4; ++count)
        MatchBeside({3, 0}, PieceType::GREEN);
    EXPECT_EQ(Count(GoalType::POTIONS, PieceType::GREEN), 4);
}

// --- Lightbulbs -----------------------------------------------------------------------------------------------------

TEST_F(ObstaclePartsTest, BulbsShowTheNextColourAfterEachMove)
{
    LoadBoard();
    const Ref<LightbulbObstacle> cabinet = Place<LightbulbObstacle>(
        {.ObstacleType = ObstacleType::LIGHTBULB, .ColorType = PieceType::BLUE}, {3, Bottom}, Area({3, Bottom}, 2, 2));
    // The bulbs are blue at first, so purple does nothing until the move below has changed them.
    MatchBeside({3, 0}, PieceType::PURPLE);
    EXPECT_EQ(cabinet->HitsRemaining, 4);
    MoveAtTheTop();
    StepUntilRest();
    EXPECT_TRUE(cabinet->MindsMatchOf(PieceType::PURPLE));
    MatchBeside({3, 0}, PieceType::BLUE);
    EXPECT_EQ(cabinet->HitsRemaining, 4);
    MatchBeside({3, 0}, PieceType::PURPLE);
    EXPECT_EQ(cabinet->HitsRemaining, 3);
    // A direct strike breaks a bulb whatever colour is showing.
    Strike({3, 0});
    EXPECT_EQ(cabinet->HitsRemaining, 2);
    EXPECT_EQ(Count(GoalType::LIGHTBULB), 2);

    // Reports a finished move without swapping pieces, as the one ready move at the top has been
    // used. The 30 frames leave time for the change from purple to red.
    GameModeMatch3::Instance->OnMoveComplete(nullptr, nullptr, PieceType::NONE);
    Step(30);
    EXPECT_TRUE(cabinet->MindsMatchOf(PieceType::RED)); // and round again
    Strike({3, 0}, 99);
    Step();
    EXPECT_FALSE(cabinet);
    EXPECT_EQ(Count(GoalType::LIGHTBULB), 4);
}

TEST_F(ObstaclePartsTest, ABulbThatBreaksWhileTheyChangeDoesNotStopTheOthers)
{
    LoadBoard();
    const Ref<LightbulbObstacle> cabinet = Place<LightbulbObstacle>(
        {.ObstacleType = ObstacleType::LIGHTBULB, .ColorType = PieceType::RED}, {3, Bottom}, Area({3, Bottom}, 2, 2));
    GameModeMatch3::Instance->OnMoveComplete(nullptr, nullptr, PieceType::NONE);
    // Five frames in, the change has begun but the old colour still holds, which is the moment to
    // break bulbs.
    Step(5);
    // Three of the four bulbs go in the middle of the change. The last one must still turn yellow,
    // so the change can't depend on the bulbs that broke.
    for (int count = 0; count < 3; ++count)
        Strike({3, 0});
    EXPECT_TRUE(cabinet->MindsMatchOf(PieceType::RED));
    Step(20);
    EXPECT_TRUE(cabinet->MindsMatchOf(PieceType::YELLOW));
    EXPECT_EQ(cabinet->HitsRemaining, 1);
}

// Also when the pieces take their time to form a powerup.
TEST_F(ObstaclePartsTest, AMoveIsJudgedByTheColourThatItWasMadeFor)
{
    for (const char* row : {"RR.......", "RR.R.....", "RR.RR...."}) // of three, four and five
    {
        SCOPED_TRACE(row);
        // Each round builds its own world, so the goal count starts from 0 and no cabinet is left
        // from the round before.
        World::Clear();
        std::vector<std::string> rows(9, ".........");
        // This row is y = 1. Its red piece at (2, 1) drops into the gap at (2, 0), which completes
        // three, four or five in the bottom row, right under the cabinet on columns 0 and 1.
        rows[7] = "..R......";
        rows[8] = row;
        LoadRows(rows);
        const Ref<LightbulbObstacle> cabinet = Place<LightbulbObstacle>(
            {.ObstacleType = ObstacleType::LIGHTBULB, .ColorType = PieceType::RED}, {0, 1}, Area({0, 1}, 2, 2));
        dynamic_cast<Match3HandlePlayerClicks&>(*HandlePlayerClicks::Instance).Swap(At(2, 1), At(2, 0));
        Step(45);
        // The red match must break a red bulb before the cabinet turns yellow. It touches the
        // cabinet from two cells but counts once.
        EXPECT_EQ(Count(GoalType::LIGHTBULB), 1);
        EXPECT_TRUE(cabinet->MindsMatchOf(PieceType::YELLOW));
    }
}

// --- Moles ----------------------------------------------------------------------------------------------------------

TEST_F(ObstaclePartsTest, AMoleComesUpAgainAfterAMoveThatLeftItsBoxAlone)
{
    LoadBoard();
    const Ref<MoleBoxObstacle> box =
        Place<MoleBoxObstacle>({.ObstacleType = ObstacleType::MOLEBOX}, {3, Bottom}, Area({3, Bottom}, 3, 1));
    // One mole goes by a match and one by a strike, which leaves 1 of 3 up and the goal at 2.
    MatchBeside({3, 0}, PieceType::BLUE);
    Strike({5, 0});
    EXPECT_EQ(Count(GoalType::MOLEBOX), 2);
    Step(40); // they have gone down

    // This match is at the top, far from the box, so the box counts as left alone by the move.
    MoveAtTheTop();
    Step(15);
    EXPECT_EQ(box->HitsRemaining, 1); // the move's pieces aren't done yet
    StepUntilRest();
    EXPECT_EQ(box->HitsRemaining, 2);
    // A mole that comes back is taken off the goal again, from 2 to 1, so hits remaining and goal
    // count still add up to 3.
    EXPECT_EQ(Count(GoalType::MOLEBOX), 1);
    // A long wait without another move, to show that time alone brings no mole up.
    Step(120);
    EXPECT_EQ(box->HitsRemaining, 2); // one for each move

    Strike({4, 0}, 99);
    Step();
    EXPECT_FALSE(box);
    EXPECT_EQ(Count(GoalType::MOLEBOX), 3);
}

TEST_F(ObstaclePartsTest, AMoveThatHitsTheBoxBringsNoMoleUp)
{
    std::vector<std::string> rows(9, ".........");
    rows[8] = "RR.R.....";
    LoadRows(rows);
    const Ref<MoleBoxObstacle> box =
        Place<MoleBoxObstacle>({.ObstacleType = ObstacleType::MOLEBOX}, {0, 1}, Area({0, 1}, 3, 1));
    // One mole is down before the move, so there is one that could come up if the move were
    // wrongly taken as a miss.
    Strike({0, 1});
    Step(40);
    // The red piece goes to (2, 0) and completes three right below the box. That match takes a
    // second mole, hence 1 left and a goal of 2 with none returned.
    dynamic_cast<Match3HandlePlayerClicks&>(*HandlePlayerClicks::Instance).Swap(At(3, 0), At(2, 0));
    Step(60);
    EXPECT_EQ(box->HitsRemaining, 1);
    EXPECT_EQ(Count(GoalType::MOLEBOX), 2);
}

// --- Soil -----------------------------------------------------------------------------------------------------------

TEST_F(ObstaclePartsTest, EachTileOfSoilWearsDownAloneAndTheFirstThatGoesTakesTheOthersAlong)
{
    LoadBoard();
    const std::vector<BoardPos> cells = Area({2, Bottom}, 4, 1);
    const Ref<SoilObstacle> soil = Place<SoilObstacle>(Patch(ObstacleType::SOIL, cells), {2, 0}, cells);
    const SharedMatch match = MatchOf(PieceType::BLUE);
    // Tile 4 is listed twice under the same match, so its second hit is dropped: tiles 4 and 5 go
    // from 5 hits to 4, and the soil's own tile at (2, 0) keeps its 5.
    for (const int x : {4, 5, 4}) // a match hits each tile that it touches, once
        At(x, 0).MatchObstaclesAdjacent(match, 1);
    EXPECT_EQ(soil->HitsRemaining, 5);
    EXPECT_EQ(soil->GetTilesWithMostHits(), (std::vector<Ref<Tile>>{&At(4, 0), &At(5, 0)}));

    // Takes the last four hits of tile 4. That one tile goes at once, and the rest follow over the
    // next frames.
    Strike({4, 0}, 4);
    const auto standing = [&]
    { return std::ranges::count_if(cells, [](BoardPos cell) { return At(cell.X, 0).HasObstacle(); }); };
    EXPECT_EQ(standing(), 3);
    // Crumbling keeps the board from being at rest, so code that waits for rest also waits for the
    // soil.
    EXPECT_FALSE(GetBoard().IsBoardAtRest());
    EXPECT_FALSE(At(2, 0).GetObstacleOnTop()->CanBeHit());
    // Tiles that are about to crumble take no more hits, so this must not raise the goal early or
    // count tile 2 twice.
    Strike({2, 0}, 99);
    EXPECT_EQ(Count(GoalType::SOIL), 1);
    Step(10);
    // The crumbling spreads outward from tile 4: its neighbours 3 and 5 are gone after ten frames,
    // and tile 2, two steps away, after ten more. Each adds one to the goal.
    EXPECT_EQ(standing(), 1);
    Step(10);
    EXPECT_EQ(standing(), 0);
    EXPECT_FALSE(soil);
    EXPECT_EQ(Count(GoalType::SOIL), 4);
    StepUntilRest();
    ExpectFullAndInOrder();
}

TEST_F(ObstaclePartsTest, SoilInTwoPiecesCrumblesWhole)
{
    LoadBoard();
    // The tile at (6, 0) touches neither of the others, so a spread from neighbour to neighbour
    // alone would leave it standing.
    const std::vector<BoardPos> cells{{1, 0}, {2, 0}, {6, 0}};
    const Ref<SoilObstacle> soil = Place<SoilObstacle>(Patch(ObstacleType::SOIL, cells), {1, 0}, cells);
    Strike({2, 0}, 5);
    Step(40);
    EXPECT_FALSE(soil);
    EXPECT_EQ(Count(GoalType::SOIL), 3);
}

TEST_F(ObstaclePartsTest, ARetryWhileSoilCrumblesAndBulbsChangeStartsAFreshBoard)
{
    Load(R"({"Width": 7, "Height": 7, "TotalMoves": 20, "AvailableGems": ["BLUE", "GREEN", "YELLOW", "RED"],
             "Obstacles": [
               {"ObstacleType": "SOIL", "PositionX": 0, "PositionY": 0, "Width": 4, "Height": 1},
               {"ObstacleType": "LIGHTBULB", "PositionX": 5, "PositionY": 0, "ColorType": "RED"},
               {"ObstacleType": "MOLEBOX", "PositionX": 0, "PositionY": 1},
               {"ObstacleType": "TEACUPSHELF", "PositionX": 0, "PositionY": 2, "Width": 2, "Height": 2},
               {"ObstacleType": "POTIONS", "PositionX": 5, "PositionY": 2}],
             "Goals": [{"_goalType": 30, "_threshold": 4}, {"_goalType": 44, "_threshold": 3}]})");
    // Four delays, to reload at different points while the soil crumbles and the bulbs change.
    for (const int frames : {1, 5, 12, 20})
    {
        SCOPED_TRACE(frames);
        StepUntilRest();
        for (const BoardPos cell : {BoardPos{0, 1}, {0, 2}, {5, 0}, {5, 2}})
            Strike(cell);
        // Five hits use up one tile of soil and start the crumbling. The move reported next starts
        // the bulbs' change, so both are under way at the reload.
        Strike({0, 0}, 5);
        GameModeMatch3::Instance->OnMoveComplete(nullptr, nullptr, PieceType::NONE);
        Step(frames);
        GameModeMatch3::Instance->ReloadGame();
        // Long enough for anything still pending from the old board to show itself in the new one.
        Step(60);
        EXPECT_EQ(Count(GoalType::SOIL), 0);
        EXPECT_EQ(Count(GoalType::MOLEBOX), 0);
        std::map<ObstacleType, int> hits;
        // Adds up the hits by type, because an obstacle can have parts that count their own. Four
        // tiles of soil with 5 hits each give 20. A type that is missing from the board reads as 0
        // and fails too.
        for (const Obstacle* obstacle : World::All<Obstacle>())
            hits[obstacle->GetObstacleType()] += obstacle->HitsRemaining;
        EXPECT_EQ(hits[ObstacleType::SOIL], 20);
        EXPECT_EQ(hits[ObstacleType::LIGHTBULB], 4);
        EXPECT_EQ(hits[ObstacleType::POTIONS], 4);
        EXPECT_EQ(hits[ObstacleType::MOLEBOX], 3);
        EXPECT_TRUE(World::All<LightbulbObstacle>().front()->MindsMatchOf(PieceType::RED));
    }
}

// --- Teacups --------------------------------------------------------------------------------------------------------

TEST_F(ObstaclePartsTest, ACellThatIsListedTwiceHoldsOneCup)
{
    LoadBoard();
    // The patch names (4, 0) twice, while the list of cells to clear names it once. A second cup
    // there would survive the two strikes and keep the shelf standing.
    const Ref<TeacupShelfObstacle> shelf = Place<TeacupShelfObstacle>(
        Patch(ObstacleType::TEACUPSHELF, {{3, 0}, {4, 0}, {4, 0}}), {3, 0}, {{3, 0}, {4, 0}});
    Strike({3, 0});
    Strike({4, 0});
    Step();
    EXPECT_FALSE(shelf);
}

TEST_F(ObstaclePartsTest, EachTeacupBreaksOnceAndTheShelfGoesWithTheLast)
{
    LoadBoard();
    const std::vector<BoardPos> cells{{3, 0}, {4, 0}, {3, 1}};
    const Ref<TeacupShelfObstacle> shelf =
        Place<TeacupShelfObstacle>(Patch(ObstacleType::TEACUPSHELF, cells), {3, 0}, cells);
    Strike({4, 0}, 99); // one cup, however hard
    EXPECT_EQ(Count(GoalType::TEACUPSHELF), 1);
    EXPECT_FALSE(At(4, 0).GetObstacleOnTop()->CanBeHit());
    // The shelf still covers the cell of the broken cup, but neither a strike nor a match may
    // count that cup again.
    Strike({4, 0});
    MatchBeside({4, 0}, PieceType::BLUE);
    EXPECT_EQ(Count(GoalType::TEACUPSHELF), 1);
    EXPECT_TRUE(At(3, 1).GetObstacleOnTop()->CanBeHit());

    // One match may break several cups, one for each cell it touches, unlike a potion cabinet,
    // which gives up one potion for a whole match. The goal goes from 1 to 3.
    const SharedMatch match = MatchOf(PieceType::BLUE);
    At(3, 0).MatchObstaclesAdjacent(match, 1);
    At(3, 1).MatchObstaclesAdjacent(match, 1);
    Step();
    EXPECT_FALSE(shelf);
    EXPECT_EQ(Count(GoalType::TEACUPSHELF), 3);
    for (const BoardPos cell : cells)
        EXPECT_FALSE(At(cell.X, cell.Y).HasObstacle());
    StepUntilRest();
    ExpectFullAndInOrder();
}

TEST_F(ObstaclePartsTest, HelicoptersFinishWhatIsBegun)
{
    LoadBoard();
    const std::vector<BoardPos> cells = Area({2, Bottom}, 3, 1);
    const Ref<SoilObstacle> soil = Place<SoilObstacle>(Patch(ObstacleType::SOIL, cells), {2, 0}, cells);
    // Leaves tile 4 with 2 of its 5 hits while the other two tiles are untouched.
    Strike({4, 0}, 3);
    PowerupsFactory::Instance->CreateHelicopter({8, 8}, PieceType::NONE, false, 0);
    StepUntilRest();
    ASSERT_TRUE(soil);
    // The helicopter picked the worn tile, from 2 to 1. Had it struck a fresh tile, this would
    // still be 2.
    EXPECT_EQ(At(4, 0).GetObstacleOnTop()->HitsRemaining, 1);
}
}
