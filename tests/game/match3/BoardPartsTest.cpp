/*
 * Tries single parts of the board: the entrance animation, sprites loaded by address, animator
 * sets and curves. The entrance tests load a small level, since they need the AnimateBoard of the
 * scene. The others put one component on an object in a plain world and look at its result or at
 * the logged message.
 */
#include "BoardTest.h"

#include "engine/drawing/SpriteRenderer.h"
#include "game/match3/board/AddressableSprite.h"
#include "game/match3/board/AnimateBoard.h"
#include "game/match3/board/BezierPath.h"
#include "game/match3/pieces/AnimatorOverrider.h"

namespace Match3
{
// A plain world without a level, for parts that work on an object of their own.
class BoardPartsTest : public WorldTest
{
};

TEST_F(BoardTest, EntranceIsAnnouncedOnceForEachShow)
{
    Load(R"({"Width": 3, "Height": 3, "AvailableGems": ["RED", "BLUE", "GREEN"]})");
    AnimateBoard& entrance = *AnimateBoard::Instance;
    int announced = 0;
    entrance.Done.Add(&entrance, [&] { ++announced; });
    Step(120);
    // A second report of the same show must not be announced again. Only Redo below allows another
    // one.
    entrance.OnAnimateBoardDone();
    Step();
    EXPECT_EQ(announced, 1);
    entrance.Redo();
    Step(120);
    EXPECT_EQ(announced, 2);
}

TEST_F(BoardTest, EntranceIsOverWhenTheBoardStandsInItsPlaceAlsoAfterALongFrame)
{
    Load(R"({"Width": 3, "Height": 3, "AvailableGems": ["RED", "BLUE", "GREEN"]})");
    AnimateBoard& entrance = *AnimateBoard::Instance;
    // Starts at a value other than the expected 0, so the test also fails when the end is never
    // announced.
    float height = -1;
    entrance.Done.Add(&entrance, [&] { height = entrance.GetObject().GetLocalPosition().Y; });
    World::Frame(1);
    World::Frame(1);
    EXPECT_EQ(height, 0);
}

TEST_F(BoardPartsTest, PictureThatCannotBeLoadedStaysHidden)
{
    Object& object = Object::Create("Signpost");
    auto& renderer = object.Add<SpriteRenderer>();
    object.Add<AddressableSprite>();
    Step(2);
    EXPECT_FALSE(renderer.IsEnabled());
    // The message comes once, not again in the second frame.
    EXPECT_EQ(CountLogged("Failed to load AddressableSprite for: Signpost"), 1);
}

TEST_F(BoardPartsTest, AnimatorsKeepTheirSetWhenThereIsNoOther)
{
    Object& object = Object::Create("Piece");
    object.Add<Animator>().States = Asset<AnimatorData>("match3/piece");
    // No other sets were given, so even index 0 is out of bounds. The animator keeps its states
    // and the mistake is logged.
    object.Add<AnimatorOverrider>().Set(0);
    EXPECT_EQ(object.Get<Animator>()->States.GetName(), "match3/piece");
    EXPECT_EQ(CountLogged("Index is out of bounds to override controller"), 1);
}

TEST_F(BoardPartsTest, PathsEndAtTheirLastPoint)
{
    auto& path = Object::Create("Path").Add<BezierPath>();
    path.CreateBezier2(10, {0, 0}, {5, 10}, {10, 0});
    // Positions past either end are held there: 1.5 gives the last point and -1 the first.
    EXPECT_EQ(path.GetPosition(1.5f), Vector2(10, 0));
    EXPECT_EQ(path.GetPosition(-1), Vector2(0, 0));
    // On this curve of 10, step 5 has reached one half and step 4 has not.
    EXPECT_TRUE(path.IsTOrMorePercentThroughCurve(0.5f, 5));
    EXPECT_FALSE(path.IsTOrMorePercentThroughCurve(0.5f, 4));
    EXPECT_FALSE(path.IsTOrMorePercentThroughCurve(1.2f, 0));
    path.SetEndPoint({20, 0});
    // The end can be moved later without building the curve again.
    EXPECT_EQ(path.GetPosition(1), Vector2(20, 0));
}
}
