/*
 * Fires shots at random boards and holds the result against what ShotPath::Predict said before
 * each shot. A test builds a board from MakeRandomBoard, lets it settle, asks for a path and hands
 * that same path to Shoot, so that forecast and flight start from the same resting bubbles. One
 * test follows each bubble to its place, the other mixes in special objects and counts the treats
 * that come down. The random numbers start from fixed seeds, so a failing board can be met again.
 */
#include "BubbleBoardTest.h"

using namespace BubblePop;

namespace
{
// A few full rows, then holes and hanging groups, as levels look after some shots.
LevelConfigFile MakeRandomBoard(Random& random)
{
    LevelConfigFile level;
    const int full = random.Integer(1, 5);
    const int rows = full + random.Integer(0, 8);
    // Rows below `full` are filled from end to end, and from there on each cell has a chance of
    // 0.55. With full = 2 and rows = 5, rows 0 and 1 are complete and rows 2 to 4 have holes.
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < LevelController::GetRowLength(y); ++x)
            if (y < full || random.Chance(0.55f))
                level.Bubbles.push_back(
                    {.PositionX = x, .PositionY = y, .ObjectType = "BUBBLE", .BubbleType = random.Integer(0, 5)});
    return level;
}
}

class ShotTest : public BubbleBoardTest
{
};

// The aim line's promise.
TEST_F(ShotTest, LandsWhereTheMarkerStood)
{
    Random random(7);
    constexpr int boards = 100;
    constexpr int shots = 10;
    int asShown = 0;
    int fired = 0;
    for (int board = 0; board < boards; ++board)
    {
        // Boards 0, 4, 8 and so on run at 12 frames a second, which makes 25 of the 100; the
        // others run at 60.
        FrameTime = board % 4 == 0 ? 1.0f / 12 : 1.0f / 60; // on a slow machine too
        Build(MakeRandomBoard(random));
        Run(90);
        for (int shot = 0; shot < shots; ++shot)
        {
            // The path is worked out from the bubbles as they stand, so nothing may still be
            // moving when Predict is called.
            Settle();
            const ShotPath path = ShotPath::Predict({0, 0}, Rotated({0, 1}, random.Real(-78, 78)));
            if (!path.Lands)
                continue; // the launcher has no marker then, and keeps the bubble
            ++fired;
            // A colour of which there is little, so that the place can be seen.
            const Ref<Bubble> bubble = Shoot(static_cast<int>(ColorBubbleType::White), path);
            // The loop ends when the bubble is gone, has stopped flying or has used up its frames;
            // the assertions after it tell these apart. The count that reaches 600 ends the loop
            // without another Run, so frames is then exactly 600.
            int frames = 0;
            while (bubble && bubble->IsFlying() && ++frames < 600)
                Run(1);
            ASSERT_TRUE(bubble) << "a shot was lost";
            ASSERT_LT(frames, 600) << "a shot flies for ever";
            ASSERT_FALSE(bubble->IsFalling()) << "a shot was lost";
            const Vector2 place = bubble->GetObject().GetLocalPosition();
            asShown += Distance(place, path.Cell) < 0.01f;
            for (const Ref<Bubble>& other : Bubbles->BubbleList)
            {
                const float distance = Distance(other->GetObject().GetLocalPosition(), place);
                // The bubble itself is in the list too, and others may still be on the move, so
                // only idle neighbours are measured.
                ASSERT_TRUE(other == bubble || !other->IsIdle() || distance > 1.05f) << "two bubbles overlap";
            }
        }
    }
    // More than 950 of the 1000 shots must have had a marker, or the share below would say little.
    EXPECT_GT(fired, boards * shots * 95 / 100);
    // The division rounds down: of 980 shots, 970 must lie within 0.01 of their marker.
    EXPECT_GE(asShown, fired * 99 / 100) << "of " << fired;
}

// Whatever is on the board and in the launcher, it comes to rest; and a treat falls when nothing is left to hold it.
TEST_F(ShotTest, EveryBoardComesToRestAndGivesItsTreatsBack)
{
    Random random(3);
    constexpr std::array shots = {0,
                                  1,
                                  2,
                                  3,
                                  4,
                                  static_cast<int>(Controller::HORZ_CLEAR),
                                  static_cast<int>(Controller::VERT_CLEAR),
                                  static_cast<int>(Controller::COLOR_CLEAR),
                                  static_cast<int>(Controller::RAINBOW)};
    constexpr std::array kinds = {"DROPPABLE_OBJECT", "BLOCKER_OBJECT", "BURST_OBJECT"};
    for (int board = 0; board < 40; ++board)
    {
        LevelConfigFile level = MakeRandomBoard(random);
        level.LevelGoals = {{"FireflyGoal", 3}};
        int treats = 0;
        // Only the kind changes here, while the positions stay. BubbleType is drawn again because
        // its upper limit depends on the new kind.
        for (BubbleSpawn& spawn : level.Bubbles)
            if (random.Chance(0.25f))
            {
                spawn.ObjectType = random.Pick(kinds);
                const bool isTreat = spawn.ObjectType == "DROPPABLE_OBJECT";
                spawn.BubbleType = random.Integer(0, isTreat ? 1 : 2);
                treats += isTreat;
            }
        Build(level);
        Run(120);
        for (int shot = 0; shot < 20; ++shot)
        {
            Settle();
            if (const ShotPath path = ShotPath::Predict({0, 0}, Rotated({0, 1}, random.Real(-78, 78))); path.Lands)
                Shoot(random.Pick(shots), path);
        }
        Settle();
        // The loop runs over a copy, since destroying bubbles may change the list itself.
        for (const Ref<Bubble>& bubble : std::vector(Bubbles->BubbleList))
            bubble->GetObject().Destroy();
        Run(300);
        // Treats that fell during the shots and those set free at the end count alike, so the sum
        // must match what was placed.
        ASSERT_EQ(Level::GetDroppedObjectCount(), treats) << "board " << board;
    }
}
