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
        Build(MakeRandomBoard(random));
        Run(90);
        for (int shot = 0; shot < shots; ++shot)
        {
            Settle();
            const ShotPath path = ShotPath::Predict({0, 0}, Rotated({0, 1}, random.Real(-78, 78)));
            if (!path.Lands)
                continue; // the launcher has no marker then, and keeps the bubble
            ++fired;
            // A colour of which there is little, so that the place can be seen.
            const Ref<Bubble> bubble = Shoot(static_cast<int>(ColorBubbleType::White), path);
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
                ASSERT_TRUE(other == bubble || !other->IsIdle() || distance > 1.05f) << "two bubbles overlap";
            }
        }
    }
    EXPECT_GT(fired, boards * shots * 95 / 100);
    EXPECT_GE(asShown, fired * 99 / 100) << "of " << fired;
}
