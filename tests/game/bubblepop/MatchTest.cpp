/*
 * Tests what happens once a shot has landed: groups, blockers, falling bubbles, powerups,
 * lightning, treats, hatchlings and fireflies. Each test builds a small board, lands a bubble in a
 * chosen cell with LandAt, and steps until the board rests or a moment in between can be checked.
 * Scores serve as a count of what happened, at 25 for a popped bubble and 10 for a fallen one.
 * Popped bubbles are destroyed along the way, so they are held as Ref, which then tests false.
 */
#include "BubbleBoardTest.h"
#include "game/bubblepop/board/HatchlingObject.h"
#include "game/bubblepop/board/FireflyObject.h"
#include "game/common/sound/SoundManager.h"

using namespace BubblePop;

class MatchTest : public BubbleBoardTest
{
protected:
    // Aims at a cell until the marker stands there, and shoots.
    Ref<Bubble> LandAt(int x, int y, int colour)
    {
        // Tries the shots from 80 degrees on one side to 80 on the other in quarter degrees, and
        // takes the first whose predicted cell is the wanted one. The cell must therefore be open
        // to a shot from the origin, straight or by way of the walls.
        for (float angle = -80; angle <= 80; angle += 0.25f)
            if (const ShotPath path = ShotPath::Predict({0, 0}, Rotated({0, 1}, angle));
                path.Lands && Distance(path.Cell, Level::RawGridToGameGrid(x, y)) < 0.01f)
            {
                const Ref<Bubble> bubble = Shoot(colour, path);
                // Returns in the first frame after the flight, when a popping group can still be
                // looked at.
                while (bubble->IsFlying())
                    Run(1);
                return bubble;
            }
        ADD_FAILURE() << "no shot reaches " << x << ", " << y;
        return nullptr;
    }
    static BubbleSpawn Blocker(int x, int y, BlockerBubbleType type)
    {
        return Place(x, y, static_cast<int>(type), "BLOCKER_OBJECT");
    }
};

TEST_F(MatchTest, AGroupPopsOneAfterAnother)
{
    Build({.Bubbles = {Place(4, 0, 0), Place(5, 0, 0), Place(6, 0, 1)}});
    const Ref<Bubble> shot = LandAt(4, 1, 0);
    const Ref<Bubble> first = At(5, 0);
    const Ref<Bubble> second = At(4, 0);
    ASSERT_TRUE(shot->IsPopping() && first->IsPopping() && second->IsPopping());
    // The shot pops first, with index 0. Its two partners have 1 and 2 in either order, so only
    // their sum is checked.
    EXPECT_EQ((std::vector{shot->CurrentMatchIndex, first->CurrentMatchIndex + second->CurrentMatchIndex}),
              (std::vector{0, 3}));
    // Eight frames are 0.13 s, enough for the shot to be gone but not for the next in line.
    Run(8); // 0.1 s to swell
    EXPECT_FALSE(shot);
    EXPECT_TRUE(first && second);
    Settle();
    EXPECT_EQ(Controller::GetBubbleCount(), 1);
    EXPECT_EQ(Level::GetCurrentScore(), 75);
}

TEST_F(MatchTest, TwoAreNoGroupAndBlockersHaveNoColour)
{
    // Wood has the colour id 5 as well, so if ids alone were compared, the shot, both bubbles and
    // the wood between them would make a group of four.
    Build({.Bubbles = {Place(4, 0, 5), Blocker(5, 0, BlockerBubbleType::WoodBubble), Place(6, 0, 5)}});
    const Ref<Bubble> shot = LandAt(4, 1, 5);
    EXPECT_TRUE(shot->IsIdle());
    Run(2);
    EXPECT_FALSE(At(5, 0)) << "a bubble that lands beside wood breaks it";
    EXPECT_EQ(Level::GetCurrentScore(), 0);
}

TEST_F(MatchTest, IronTakesTwoHits)
{
    Build({.Bubbles = {Blocker(5, 0, BlockerBubbleType::IronBubble), Place(6, 0, 1), Place(7, 0, 1)}});
    LandAt(4, 1, 2);
    Run(1);
    // The shot of colour 2 matches nothing, so landing beside the iron is the only hit so far.
    EXPECT_EQ(At(5, 0)->CurrentHitCount, 1);
    LandAt(6, 1, 1); // pops beside it, one after the other, and that is one more
    Settle();
    EXPECT_FALSE(At(5, 0));
}

TEST_F(MatchTest, ASpikeBurstsWhatLandsBesideIt)
{
    Build({.Bubbles = {Blocker(5, 0, BlockerBubbleType::SpikeBubble)}});
    const Ref<Bubble> shot = LandAt(5, 1, 2);
    // Longer than the 0.1 s a pop takes. The spike itself isn't used up.
    Run(8);
    EXPECT_FALSE(shot);
    EXPECT_TRUE(At(5, 0));
}

TEST_F(MatchTest, WhatNothingHoldsFallsTogetherAfterTheLastPop)
{
    // A chain hangs from the group that pops.
    Build(
        {.Bubbles = {Place(4, 0, 0), Place(5, 0, 0), Place(3, 1, 1), Place(3, 2, 2), Place(3, 3, 3), Place(9, 0, 4)}});
    // (3, 1) hangs only from (4, 0), as (3, 0) is empty, and the others hang below it. Their
    // colours differ, so they can't pop and have to fall.
    std::vector<Ref<Bubble>> chain = {At(3, 1), At(3, 2), At(3, 3)};
    LandAt(5, 1, 0);
    while (Controller::IsPopCascadeHappening())
    {
        for (const Ref<Bubble>& bubble : chain)
            ASSERT_FALSE(bubble->IsFalling());
        Run(1);
    }
    Run(1);
    for (const Ref<Bubble>& bubble : chain)
        EXPECT_TRUE(bubble->IsFalling());
    // Falling bubbles no longer count as alive, which leaves the one at (9, 0).
    EXPECT_EQ(Controller::GetAliveBubbleCount(), 1);
    Settle();
    EXPECT_EQ(Level::GetCurrentScore(), 3 * 25 + 3 * 10);
}

TEST_F(MatchTest, AFallThatTheCeilingCatchesEnds)
{
    Build({.Bubbles = {Place(0, 0, 0), Place(5, 0, 1)}});
    const Ref<Bubble> caught = At(0, 0);
    caught->StartFallingState(false);
    // Put above the ceiling, which stops it, so it can't leave the board by falling. After one
    // second it is still there and keeps the board busy; within three more it must be removed, or
    // the turn would never come.
    caught->GetObject().SetPosition(Level::CurrentLevelControllerObj->CeilingRoot->GetPosition() + Vector2{0, 2});
    Run(60);
    ASSERT_TRUE(caught && caught->IsFalling());
    EXPECT_FALSE(Controller::CurrentBubbleControllerObj->IsStable());
    Run(60 * 3);
    EXPECT_FALSE(caught);
    EXPECT_TRUE(Controller::CurrentBubbleControllerObj->IsStable());
}

TEST_F(MatchTest, PowerupBubblesHitWhatTheyShow)
{
    struct Case
    {
        int Powerup;
        std::vector<std::pair<int, int>> Left; // cells that keep their bubbles
    };
    LevelConfigFile level;
    for (int x = 0; x < 11; ++x)
        level.Bubbles.push_back(Place(x, 0, x == 5 ? 7 : 6));
    // Row 1 reads 3 4 3 1 1 4 3 4 3 2. The shot at (5, 2) touches columns 4 and 5 there, so it
    // meets one of the two 1s and one of the three 4s.
    for (int x = 0; x < 10; ++x)
        level.Bubbles.push_back(Place(x, 1, x == 4 || x == 3 ? 1 : x == 9 ? 2 : 3 + (x & 1)));
    const auto popped = [&](int powerup)
    {
        Build(level);
        Run(80);
        const Ref<Bubble> shot = LandAt(5, 2, powerup);
        // Kept as Ref and not as plain pointers, because the targets are destroyed before they are
        // checked.
        std::vector<Ref<Bubble>> shown;
        for (Bubble* const bubble : shot->GetPowerupBubbleTargetBubbles())
            shown.push_back(bubble);
        const int before = Controller::GetBubbleCount();
        int score = 0;
        while (!Bubbles->IsStable())
        {
            Run(1);
            score = Level::GetCurrentScore();
        }
        EXPECT_TRUE(std::ranges::none_of(shown, [](const Ref<Bubble>& bubble) { return bool(bubble); })) << powerup;
        EXPECT_LT(Controller::GetBubbleCount(), before);
        return score;
    };
    EXPECT_EQ(popped(Controller::HORZ_CLEAR), (10 + 1) * 25); // alone in its row, below a full one
    EXPECT_EQ(popped(Controller::VERT_CLEAR), 4 * 25);        // itself, two above it and one at the ceiling
    EXPECT_EQ(popped(Controller::COLOR_CLEAR), (3 + 1) * 25); // it touches 1 and 4, and there are more of 4
    // Together with the two 1s the rainbow makes a group of three, while the 4 it touches has no
    // other 4 beside it.
    EXPECT_EQ(popped(Controller::RAINBOW), 3 * 25);
}

TEST_F(MatchTest, TheCommonestColourIsThatOfTheBubblesOnTheScreen)
{
    LevelConfigFile tall;
    // Rows 0 to 7 hold eighty bubbles of 4, but far above the screen. At the bottom there are
    // eighteen of 1 and two of 4, and the shot touches one of each, so counting the whole board
    // would pick the wrong colour.
    for (int y = 0; y < 20; ++y)
        for (int x = 0; x < 10; ++x)
            tall.Bubbles.push_back(Place(x, y, y < 8 ? 4 : y < 18 ? 3 : x == 4 ? 4 : 1));
    Build(tall);
    Run(150);
    const Ref<Bubble> shot = LandAt(4, 20, Controller::COLOR_CLEAR);
    const float top = Level::GetCeilingLowestPoint() + 1;
    for (const Bubble* const target : shot->GetPowerupBubbleTargetBubbles())
        EXPECT_TRUE(target->GetColourID() == 1 && target->GetObject().GetPosition().Y < top);
    EXPECT_EQ(shot->GetPowerupBubbleTargetBubbles().size(), 18u);
}

TEST_F(MatchTest, LightningClearsItsRow)
{
    LevelConfigFile level;
    for (int x = 0; x < 11; ++x)
        level.Bubbles.push_back(x == 5 ? Place(x, 0, 0, "BURST_OBJECT") : Place(x, 0, x % 3));
    // Hangs below the row and isn't part of it, so it isn't struck but falls, for the last 10
    // points.
    level.Bubbles.push_back(Place(0, 1, 4));
    Build(level);
    Run(80);
    // Sets the lightning off directly, without a shot.
    At(5, 0)->StartPoppingState(0, 0);
    Settle();
    EXPECT_EQ(Controller::GetBubbleCount(), 0);
    EXPECT_EQ(Level::GetCurrentScore(), 11 * 25 + 10); // one had nothing left to hang on
}

TEST_F(MatchTest, TreatsCountWhenTheyFall)
{
    Build({.LevelGoals = {{"DropObjectsGoal", 1, "Pie"}},
           .Bubbles = {Place(4, 0, 0), Place(6, 0, 0), Place(4, 1, 0), Place(5, 1, 0),
                       Place(5, 0, 0, "DROPPABLE_OBJECT")}});
    // Gives the pie time to slip before its place is checked. It has to rest there on its own, or
    // the board would never be stable.
    Run(240);
    Object* const pie = World::First<DroppableObject>() ? &World::First<DroppableObject>()->GetObject() : nullptr;
    ASSERT_TRUE(pie);
    EXPECT_LT(Distance(pie->GetLocalPosition(), Level::RawGridToGameGrid(5, 0)), 0.3f) << "it lies where it was put";
    EXPECT_TRUE(Level::IsStable());
    // Touches both bubbles of row 1, which touch the two beside the pie, so all that holds it pops
    // at once.
    LandAt(5, 2, 0);
    Settle();
    Run(180);
    EXPECT_EQ(Level::GetDroppedObjectCount(DroppingObjectType::Pie), 1);
    EXPECT_TRUE(Level::CurrentLevelControllerObj->AreGoalsComplete());
    EXPECT_EQ(Level::GetPlayfieldObjectCount<DroppableObject>(), 0);
}

TEST_F(MatchTest, AHatchlingIsFreeWhenItsBubbleFalls)
{
    Build({.LevelGoals = {{"DropObjectsGoal", 1, "Hatchling"}},
           .Bubbles = {Place(4, 0, 0), Place(5, 0, 0), Place(4, 2, 2, "DROPPABLE_OBJECT")}});
    Run(120);
    ASSERT_TRUE(Level::IsStable());
    // Lands at the ceiling beside the pair of 0s. The ring around the hatchling hangs from these
    // alone, so it falls when they pop.
    LandAt(6, 0, 0);
    // Ends as well when no live bubble is left, so a hatchling that isn't counted doesn't hang the
    // test.
    while (Level::GetDroppedObjectCount() == 0 && Controller::GetAliveBubbleCount() > 0)
        Run(1);
    Run(2);
    EXPECT_EQ(Level::GetDroppedObjectCount(DroppingObjectType::Hatchling), 1);
    EXPECT_FALSE(Level::IsStable()) << "until it has flown away";
    Settle();
    EXPECT_EQ(Level::GetPlayfieldObjectCount<HatchlingObject>(), 0);
}

TEST_F(MatchTest, FirefliesComeOutBelowTheCeiling)
{
    const auto pop = [this](const char* goal)
    {
        Build({.LevelGoals = {{goal, 2}}, .Bubbles = {Place(4, 0, 0), Place(5, 0, 0), Place(9, 0, 1)}});
        LandAt(4, 1, 0);
        Settle();
        return Level::GetPlayfieldObjectCountForGoal<FireflyObject>();
    };
    EXPECT_EQ(pop("ClearLevelOfBubblesGoal"), 0);
    // Three bubbles pop, but only the two at the ceiling leave a firefly, and only if the level
    // has that goal.
    EXPECT_EQ(pop("FireflyGoal"), 2); // the shot hung lower
    EXPECT_TRUE(Level::CurrentLevelControllerObj->AreGoalsComplete());
    // The cell of a popped bubble is free for shots although a firefly sits there.
    LandAt(4, 0, 2);
    Run(2);
    EXPECT_EQ(Level::GetPlayfieldObjectCount<FireflyObject>(), 1) << "a bubble takes the place of one";
}
