/*
 * Checks how level data becomes a board and what the board then offers the launcher. The first
 * tests need no world and cover grid snapping and names, while the fixture tests build whole
 * boards and look at ids, hit points, goals, repaired files, hatchling rings, the height of the
 * ceiling and the colours on offer. After a build or a destroyed bubble they run some frames
 * first, since the board brings its counts and its height up to date as it is stepped.
 */
#include "BubbleBoardTest.h"
#include "game/bubblepop/board/HatchlingObject.h"
#include "game/bubblepop/board/MyExtensions.h"

#include <numeric>

using namespace BubblePop;

TEST(BubbleGridTest, PositionsSnapToTheNearestCell)
{
    struct Case
    {
        Vector2 Position;
        Vector2 Cell;
    };
    // The cells fit rows 0.95 apart with 1.1 between neighbours. Row 0 goes from 0 to 11, and row
    // 1 is shifted by half a cell, from 0.55 to 10.45. A point outside goes to the nearest edge,
    // so (12.5, 0) becomes (11, 0).
    for (const Case& example : {Case{{0.6f, 0.7f}, {0.55f, 0.95f}}, Case{{-3, -5}, {0, 0}}, Case{{12.5f, 0}, {11, 0}},
                                Case{{10.9f, 1}, {10.45f, 0.95f}}})
        EXPECT_LT(Distance(LevelController::SetToGridPosition(example.Position), example.Cell), 0.001f)
            << example.Position.X << ", " << example.Position.Y;
}

TEST(BubbleGridTest, DropNamesAreReadInAnyCase)
{
    EXPECT_EQ(MyExtensions::ToEnum("dOUGHNUT", DroppingObjectType::Pie), DroppingObjectType::Doughnut);
    EXPECT_EQ(MyExtensions::ToEnum("", DroppingObjectType::Pie), DroppingObjectType::Pie);
    // An unknown name throws and doesn't quietly become the default.
    EXPECT_THROW(MyExtensions::ToEnum("cake", DroppingObjectType::Pie), std::invalid_argument);
}

class BubbleLevelTest : public BubbleBoardTest
{
};

TEST_F(BubbleLevelTest, AFileBecomesABoard)
{
    Build({.LevelGoals = {{"ClearLevelOfBubblesGoal", 1},
                          {"dropobjectsgoal", 2, "any"},
                          {"DROPOBJECTSGOAL", 1, "Doughnut"}},
           .ValidColours = {3},
           .Bubbles = {Place(0, 0, 1), Place(1, 0, 0, "random_bubble"), Place(2, 0, 0, "BLOCKER_OBJECT"),
                       Place(3, 0, 1, "Blocker_Object"), Place(4, 0, 2, "BLOCKER_OBJECT"),
                       Place(5, 0, 0, "BURST_OBJECT"), Place(6, 0, 1, "DROPPABLE_OBJECT"), Place(7, 0, 0, "CLOUD")},
           .BubbleShotsAllowed = 12,
           .StartBubble = 4});
    Run(1);
    // Pairs of colour id and hit points for the columns 0 to 5. The random bubble becomes 3, the
    // one valid colour, and the three blockers take 1, 2 and 0 hit points.
    const std::vector<std::pair<int, int>> expected = {{1, 0}, {3, 0}, {5, 1}, {6, 2}, {224, 0}, {161, 1}};
    for (int x = 0; x < static_cast<int>(expected.size()); ++x)
    {
        ASSERT_TRUE(At(x, 0)) << x;
        EXPECT_EQ(std::pair(At(x, 0)->GetColourID(), At(x, 0)->HitPoints), expected[x]) << x;
    }
    // Eight entries make six bubbles: the droppable is an object of its own, and the cloud puts no
    // bubble on the board.
    EXPECT_EQ(Controller::GetBubbleCount(), 6);
    EXPECT_EQ(Controller::GetValidColours(), (std::vector{1, 3})); // blockers are no colours
    EXPECT_EQ(Level::GetPlayfieldObjectCount<DroppableObject>(), 1);

    Level& level = *Level::CurrentLevelControllerObj;
    EXPECT_EQ(level.GetGoalCount(), 3);
    EXPECT_EQ(level.GetTopGoalRequirement(), 2);
    EXPECT_EQ(level.GetGoalCompleteCount(), 0);
    // Two pies meet the goal for two of any kind, but not the one for a doughnut, and the board
    // isn't cleared, so one goal of three is complete.
    Level::AddDroppedObjectToCount(DroppingObjectType::Pie, 2);
    EXPECT_EQ(level.GetGoalCompleteCount(), 1);
    // The start bubble is given out once. The second call returns 9, which is also what Repair
    // puts in place of a start bubble it can't use.
    EXPECT_EQ(level.GetInitialBubble(), 4);
    EXPECT_EQ(level.GetInitialBubble(), 9);
    EXPECT_EQ(Level::GetShotsRemaining(), 12);
}

TEST_F(BubbleLevelTest, DamagedFilesAreRefusedOrMended)
{
    // Takes the level by value, since Repair changes the one it is called on.
    const auto refused = [](LevelConfigFile level) { return !level.Repair("a level"); };
    // With a single valid colour a random bubble of type 0 is fine, as in the test above, but type
    // 1 reaches past the end of the list.
    EXPECT_TRUE(refused({.ValidColours = {1}, .Bubbles = {Place(0, 0, 1, "RANDOM_BUBBLE")}}));
    EXPECT_TRUE(refused({.ValidColours = {1, 99}}));
    EXPECT_TRUE(refused({.LevelGoals = {{"DropObjectsGoal", 1, "Cake"}}}));
    EXPECT_TRUE(refused({.Bubbles = {Place(0, 0, 99), Place(1, 0, 0, "BUBLE")}})) << "it would be won at once";
    EXPECT_TRUE(refused({.LevelGoals = {{"ClearGoal", 1}}, .Bubbles = {Place(0, 0, 1)}}));
    // Only the first bubble stays. Row 0 has the columns 0 to 10 but row 1 just 0 to 9, so (10, 1)
    // lies outside, as do a negative column and an enormous row.
    LevelConfigFile level{.Bubbles = {Place(10, 0, 1), Place(10, 1, 1), Place(-1, 0, 1), Place(0, 1 << 30, 1)}};
    EXPECT_TRUE(level.Repair("a level"));
    EXPECT_EQ(level.Bubbles.size(), 1);

    // Neither would ever feed the launcher.
    level = {.BubbleShotsAllowed = -4, .StartBubble = 999};
    EXPECT_TRUE(level.Repair("a level"));
    EXPECT_EQ(level.BubbleShotsAllowed, 0);
    EXPECT_EQ(level.StartBubble, 9);
}

TEST_F(BubbleLevelTest, AHatchlingLiesInARingOfBubbles)
{
    const auto findRing = [this](int y)
    {
        Build({.Bubbles = {Place(4, y, 2, "DROPPABLE_OBJECT")}});
        std::vector<Vector2> ring;
        for (const Ref<Bubble>& bubble : Bubbles->BubbleList)
            ring.push_back(bubble->GetObject().GetLocalPosition());
        return ring;
    };
    const auto cells = [](const std::vector<std::pair<int, int>>& places)
    {
        std::vector<Vector2> positions;
        for (const auto& [x, y] : places)
            positions.push_back(Level::RawGridToGameGrid(x, y));
        return positions;
    };
    // Odd rows are shifted by half a cell, so the neighbours above and below column 4 are 3 and 4
    // from an even row, but 4 and 5 from an odd one. The hatchling's own cell comes last, and the
    // comparison fixes the order too.
    EXPECT_EQ(findRing(2), cells({{3, 3}, {3, 2}, {3, 1}, {4, 3}, {4, 1}, {5, 2}, {4, 2}}));
    EXPECT_EQ(findRing(1), cells({{3, 1}, {4, 2}, {4, 0}, {5, 2}, {5, 1}, {5, 0}, {4, 1}}));
}

TEST_F(BubbleLevelTest, TheLowestBubbleStaysInReach)
{
    LevelConfigFile tall;
    // Alternates between columns 5 and 4, which touch across the shift of the rows, so all twenty
    // rows hang in one chain from the ceiling.
    for (int y = 0; y < 20; ++y)
        tall.Bubbles.push_back(Place(5 - (y & 1), y, y % 3));
    Build(tall);
    Run(150);
    EXPECT_NEAR(Controller::GetLowestBubblyWorldY(), 6.5f, 0.01f);

    Build({.Bubbles = {Place(3, 0, 1)}});
    Run(150);
    // A short board leaves the ceiling at its lowest point, where the tall one had to push it up
    // to keep its last bubble at 6.5.
    EXPECT_NEAR(Level::CurrentLevelControllerObj->CeilingRoot->GetPosition().Y, Level::GetCeilingLowestPoint(), 0.01f);
}

TEST_F(BubbleLevelTest, TheLauncherGetsColoursWhileAnythingIsLeftToDo)
{
    Build({.LevelGoals = {{"ClearLevelOfBubblesGoal", 1}},
           .Bubbles = {Place(0, 0, 2), Place(1, 0, 0, "BLOCKER_OBJECT")}});
    Run(1);
    EXPECT_EQ(Controller::GetRandomColour(), 2);
    At(0, 0)->GetObject().Destroy();
    Run(2);
    EXPECT_TRUE(Controller::GetValidColours().empty());
    // With no colour on the board the last one is still handed out, so that the player can go on
    // shooting at the wood. Only an empty board gives -1.
    EXPECT_EQ(Controller::GetRandomColour(), 2); // the wood is still there
    At(1, 0)->GetObject().Destroy();
    Run(2);
    EXPECT_EQ(Controller::GetRandomColour(), -1);
}
