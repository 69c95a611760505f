/*
 * Places boxes and circles at known coordinates and checks queries, triggers and falling bodies
 * against distances that can be worked out by hand. The helpers create an object with one collider
 * and return the collider, from which a test reaches the object. Queries are asked directly,
 * without a Step, and must already see the latest positions; trigger messages and movement need
 * steps. Objects without a Body serve as ground, shelf or lift.
 */
#include "WorldTest.h"

#include "engine/world/Body.h"
#include "engine/world/BoxCollider.h"
#include "engine/world/CircleCollider.h"
#include "engine/world/Collider.h"
#include "engine/world/Physics.h"

namespace
{
class PhysicsTest : public WorldTest
{
protected:
    static Collider& Box(std::string name, Vector2 place, Vector2 size = {1, 1}, float degrees = 0)
    {
        Object& object = Object::Create(std::move(name));
        object.SetPosition(place);
        object.SetRotation(degrees);
        auto& box = object.Add<BoxCollider>();
        box.Size = size;
        return box;
    }
    static Collider& Circle(std::string name, Vector2 place, float radius)
    {
        Object& object = Object::Create(std::move(name));
        object.SetPosition(place);
        auto& circle = object.Add<CircleCollider>();
        circle.Radius = radius;
        return circle;
    }
    // Joins the names in the order of the hits, so one comparison checks both what was met and in
    // which order. An empty string means that nothing was.
    static std::string Names(const std::vector<Hit>& hits)
    {
        std::string names;
        for (const Hit& hit : hits)
            names += hit.What->GetObject().Name;
        return names;
    }
};
}

TEST_F(PhysicsTest, ASweepTouchesItsRowNearestFirstAndWhatItStartsIn)
{
    // Builds columns from right to left, so that the nearest box isn't the first one created. The
    // letters run up each column: the row at height 1 is b, e, h, k.
    for (int column = 3; column >= 0; --column)
        for (int row = 0; row < 3; ++row)
            Box(std::string(1, static_cast<char>('a' + column * 3 + row)), {column * 1.0f, row * 1.0f});
    std::vector<Hit> hits;
    Physics::Sweep({0, 1}, {9, 1}, 0.35f, Layers::All, hits);
    EXPECT_EQ(Names(hits), "behk");
    EXPECT_EQ(hits[0].Distance, 0);
    // The left side of "e" is at 0.5, and the circle's edge starts at 0.35, which leaves 0.15.
    EXPECT_NEAR(hits[1].Distance, 0.15f, 1e-5);
    // A radius of 0.55 reaches from 0.45 to 1.55 and so touches the rows above and below as well.
    // The same vector is passed again: 12 rather than 16 shows that old hits are replaced.
    Physics::Sweep({0, 1}, {9, 1}, 0.55f, Layers::All, hits);
    EXPECT_EQ(hits.size(), 12u);

    // What moved or was switched a moment ago counts.
    World::Find("e")->SetPosition({20, 20});
    World::Find("h")->SetActive(false);
    World::Find("k")->Layer = 5;
    EXPECT_EQ(Names(Physics::Ray({0, 1}, {9, 1}, ~(1u << 5))), "b");
    EXPECT_EQ(Names(Physics::At({20.4f, 19.6f})), "e");
}

TEST_F(PhysicsTest, QueriesMeetTheExactShape)
{
    const Collider& diamond = Box("d", {0, 0}, {2, 2}, 45); // its corners lie at 1.414 on the axes
    Circle("c", {5, 0}, 1);
    EXPECT_EQ(Names(Physics::At({1.3f, 0})), "d");
    // The point is within the diamond's bounding box but outside its side, where x + y is 1.414.
    EXPECT_EQ(Names(Physics::At({0.9f, 0.9f})), "");
    // The point is 1.556 from the centre and the side is 1 from it. The gap of 0.556 lies between
    // the two radii.
    EXPECT_EQ(Names(Physics::InCircle({1.1f, 1.1f}, 0.5f)), "");
    EXPECT_EQ(Names(Physics::InCircle({1.1f, 1.1f}, 0.6f)), "d");
    const std::vector<Hit> hits = Physics::Ray({-5, 0}, {9, 0});
    ASSERT_EQ(Names(hits), "dc");
    EXPECT_NEAR(hits[0].Distance, 5 - std::sqrt(2.0f), 1e-4);
    EXPECT_NEAR(hits[1].Distance, 9, 1e-4);
    std::vector<Hit> corner;
    Physics::Sweep({5, 5}, {0, 0}, 0.5f, Layers::All, corner); // meets the flat side
    ASSERT_EQ(Names(corner), "d");
    // The way to the centre is 7.071, less 1 up to the side and 0.5 for the radius.
    EXPECT_NEAR(corner[0].Distance, 5 * std::sqrt(2.0f) - 1.5f, 1e-4);
    // Its left side is at 1.9, beyond the diamond's corner at 1.414; that of "n" is at 1.3 and so
    // overlaps.
    Box("near", {2.4f, 0});
    EXPECT_EQ(Physics::Overlapping(diamond).size(), 0u);
    Box("n", {1.8f, 0});
    EXPECT_EQ(Names(Physics::Overlapping(diamond)), "n");
}

TEST_F(PhysicsTest, BothSidesHearOfATriggerThatCodeMoves)
{
    Collider& still = Box("still", {0, 0});
    Collider& moved = Circle("moved", {3, 0}, 0.4f);
    moved.IsTrigger = true;
    std::vector<std::string> told;
    still.Entered.Add(&still, [&](Collider* other) { told.push_back("in " + other->GetObject().Name); });
    moved.Entered.Add(&moved, [&](Collider* other) { told.push_back("in " + other->GetObject().Name); });
    moved.Left.Add(&moved, [&](Collider* other) { told.push_back("out " + other->GetObject().Name); });
    // Lets a frame pass while they are apart, so that the later contact comes from the move alone.
    Step();
    moved.GetObject().SetPosition({0.5f, 0});
    Step(3);
    // The box hears of the circle first, then the circle of the box. Two further steps in contact
    // add nothing.
    EXPECT_EQ(told, (std::vector<std::string>{"in moved", "in still"}));
    still.GetObject().SetActive(false);
    Step();
    EXPECT_EQ(told.back(), "out still");
}

TEST_F(PhysicsTest, ABodyFallsOntoTheGroundAndRests)
{
    Box("ground", {0, 0}, {10, 1});
    Object& ball = Circle("ball", {0, 3}, 0.5f).GetObject();
    auto& body = ball.Add<Body>();
    body.Mass = 4;
    body.Push({0, 4});
    // A push is divided by the mass: 4 / 4 gives a speed of 1, at once and without a Step.
    EXPECT_EQ(body.GetVelocity(), (Vector2{0, 1}));
    Step(180);
    // The ground's top at 0.5 plus the radius of 0.5 puts the resting ball at 1.
    EXPECT_NEAR(ball.GetPosition().Y, 1, 0.03f);
    ball.SetPosition({20, 3}); // code may take it elsewhere
    Step(30);
    EXPECT_NEAR(ball.GetPosition().X, 20, 1e-3);
    EXPECT_LT(ball.GetPosition().Y, 2.2f);
}

TEST_F(PhysicsTest, ABodyThatLiftsCarryIsAtRestUntilItFalls)
{
    Object& lift = Box("lift", {0, 0}, {10, 1}).GetObject();
    Object& ball = Circle("ball", {0, 1}, 0.5f).GetObject();
    auto& body = ball.Add<Body>();
    ball.SetParent(&lift);
    Step(60);
    EXPECT_TRUE(body.IsAtRest());
    for (int frame = 0; frame < 60; ++frame)
    {
        lift.SetPosition({0, lift.GetPosition().Y + 0.1f});
        Step();
        // Rest is judged relative to the lift, the ball's parent; the ball itself rises by 0.1 in
        // each frame.
        EXPECT_TRUE(body.IsAtRest());
    }
    body.SetVelocity({0, 3});
    for (int frame = 0; frame < 36; ++frame) // up, and down again
    {
        Step();
        // This holds in every step, including those around the highest point, where the ball
        // hardly moves. Low speed alone must not count as rest.
        EXPECT_FALSE(body.IsAtRest());
    }
    Step(60);
    EXPECT_TRUE(body.IsAtRest());
}

TEST_F(PhysicsTest, ABodyFallsPastLayersThatItDoesNotTouch)
{
    Collider& shelf = Box("shelf", {0, 3}, {10, 1});
    shelf.GetObject().Layer = Layers::Find("Piece").value();
    Box("ground", {0, 0}, {10, 1});
    const auto drop = [](float x, std::vector<LayerName> touches) -> Object&
    {
        Object& ball = Circle("ball", {x, 5}, 0.5f).GetObject();
        auto& body = ball.Add<Body>();
        body.Touches = std::move(touches);
        body.SetEnabled(false); // it reads them when it begins to work
        body.SetEnabled(true);
        return ball;
    };
    // An empty list touches everything, so this ball stays on the shelf at 3 + 0.5 + 0.5 = 4. The
    // other one falls through to the ground at 1. They fall at different x so as not to meet.
    const Object& any = drop(-2, {});
    const Object& picky = drop(2, {"Default"});
    Step(180);
    EXPECT_NEAR(any.GetPosition().Y, 4, 0.03f);
    EXPECT_NEAR(picky.GetPosition().Y, 1, 0.03f);
    shelf.GetObject().Layer = 0; // an obstacle may change sides
    Object& late = drop(0, {"Default"});
    Step(180);
    EXPECT_NEAR(late.GetPosition().Y, 4, 0.03f);
}
