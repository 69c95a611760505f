/*
 * Tests the launcher through real pointer input: aiming and landing, the queue of colours, swaps,
 * powerup bubbles and shots that are called off. It also covers how a level ends, goes on after
 * more shots are given, and which level follows the last. Most tests draw a small board with
 * LoadRows, shoot, and wait with StepUntilTurn before they look at the result, since the outcome
 * of a shot is settled only when the board has come to rest.
 */
#include "BubblePopLevelTest.h"

#include "game/bubblepop/launcher/ShootPathRenderer.h"
#include "game/levelframe/InGameSettingsMenuController.h"
#include "game/levelkit/ending/EndGameManager.h"

namespace BubblePop
{
namespace
{
constexpr Vector2 AHEAD{0, 1};

class LauncherTest : public BubblePopLevelTest
{
};
}

TEST_F(LauncherTest, ABubbleLandsWhereTheMarkerWas)
{
    LoadRows({"01230123012", "0123012301", "32103210321"}, 60, 9);
    for (int shot = 0; shot < 25 && !Game().IsOver(); ++shot)
    {
        Aim({Random::Play().Real(-2, 2), 1});
        ASSERT_TRUE(Shooter().GetLandingMarker());
        // Read while the finger is still down, as the marker belongs to the aim and not to the
        // flying bubble.
        const Vector2 cell = Shooter().GetLandingMarker()->GetObject().GetLocalPosition();
        LetGo();
        // The new shot is the last in the list.
        const Ref<BubbleObject> bubble = BubbleController::CurrentBubbleControllerObj->BubbleList.back();
        const auto hasLanded = [&] { return bubble->IsIdle() || bubble->IsPopping() || bubble->IsFalling(); };
        // Stops in the first frame after landing, because a bubble that pops is soon destroyed and
        // its place could no longer be read.
        for (int frame = 0; frame < 120 && !hasLanded(); ++frame)
            Step();
        ASSERT_TRUE(bubble);
        EXPECT_LT(Distance(bubble->GetObject().GetLocalPosition(), cell), 0.01f) << "shot " << shot;
        ASSERT_TRUE(StepUntilTurn());
        Step(20); // no double click
    }
}

TEST_F(LauncherTest, TheLastBubbleMayWin)
{
    // The shot completes a group of four and empties the board with the last shot, so winning must
    // be checked before running out of shots.
    LoadRows({"....000...."}, 1, 0);
    Shoot(AHEAD);
    ASSERT_TRUE(StepUntilTurn());
    EXPECT_EQ(Game().GetShotsRemaining(), 0);
    EXPECT_TRUE(Game().IsOver());
    EXPECT_TRUE(Game().HasWon());
}

TEST_F(LauncherTest, WithoutShotsTheLevelIsLost)
{
    // The same board in another colour: the shot sticks, no shots are left and the goal is open.
    LoadRows({"....111...."}, 1, 0);
    Shoot(AHEAD);
    ASSERT_TRUE(StepUntilTurn());
    EXPECT_TRUE(Game().IsOver());
    EXPECT_FALSE(Game().HasWon());
}

TEST_F(LauncherTest, TheQueueHoldsNoMoreBubblesThanShots)
{
    LoadRows({"01234012340"}, 3, 0);
    // The queue holds the loaded bubble and the waiting one, and never more than the shots left: 3
    // and then 2 shots give two bubbles, 1 shot gives one, and with that there is nothing to swap.
    EXPECT_EQ(Shooter().GetColours().size(), 2u);
    EXPECT_EQ(Loaded(), 0);
    Shoot({2, 1});
    ASSERT_TRUE(StepUntilTurn());
    EXPECT_EQ(Shooter().GetColours().size(), 2u);
    EXPECT_TRUE(Shooter().CanSwap());
    Shoot({2, 1});
    ASSERT_TRUE(StepUntilTurn());
    EXPECT_EQ(Shooter().GetColours().size(), 1u);
    EXPECT_FALSE(Shooter().CanSwap());
}

TEST_F(LauncherTest, ATapOnTheWaitingBubbleSwapsAndShootsNothing)
{
    LoadRows({"01234012340"}, 9, 0);
    // Kept as a copy, since the swap changes the launcher's own queue.
    const std::vector<int> before = Shooter().GetColours();
    TapOn(Shooter().GetSwapPoint());
    EXPECT_EQ(Shooter().GetColours(), (std::vector{before[1], before[0]}));
    EXPECT_EQ(Game().GetShotsRemaining(), 9);
}

TEST_F(LauncherTest, APowerupBubbleThatIsTakenOutLeavesTheColourThatWasThere)
{
    LoadRows({"01234012340"}, 9, 3);
    ASSERT_TRUE(Shooter().LoadPowerupBubble(BubbleController::RAINBOW));
    ASSERT_TRUE(Shooter().LoadPowerupBubble(BubbleController::HORZ_CLEAR)); // instead of the first
    EXPECT_EQ(Loaded(), BubbleController::HORZ_CLEAR);
    // The second powerup replaced the first, but the colour set aside must still be the 3 from
    // before both, not the rainbow.
    Shooter().UnloadPowerupBubble(BubbleController::HORZ_CLEAR);
    EXPECT_EQ(Loaded(), 3);
    EXPECT_EQ(Game().GetShotsRemaining(), 9);
}

TEST_F(LauncherTest, APowerupBubbleCostsNoShot)
{
    LoadRows({"01234012340", "0123401234"}, 9, 3);
    ASSERT_TRUE(Shooter().LoadPowerupBubble(BubbleController::VERT_CLEAR));
    Shoot(AHEAD);
    EXPECT_EQ(Game().GetShotsRemaining(), 9);
    ASSERT_TRUE(StepUntilTurn());
    // The board began with 11 + 10 = 21 bubbles and the shot added one, so fewer than 21 means
    // that the powerup cleared some.
    EXPECT_LT(BubbleController::GetBubbleCount(), 21);
}

TEST_F(LauncherTest, PowerupsAreCountedByTheirNumber)
{
    const std::pair<int, int> numbers[] = {{BubbleController::RAINBOW, 1},
                                           {BubbleController::HORZ_CLEAR, 2},
                                           {BubbleController::VERT_CLEAR, 3},
                                           {BubbleController::COLOR_CLEAR, 4}};
    for (const auto& [bubble, number] : numbers)
        EXPECT_EQ(ShooterObject::GetPowerupNumber(bubble), number);
}

TEST_F(LauncherTest, AFingerThatIsTakenAwayShootsNothing)
{
    LoadRows({"01234012340"}, 9, 0);
    Aim(AHEAD);
    EXPECT_TRUE(Shooter().GetLandingMarker());
    // Unlike a release, a cancelled touch must drop the aim, and with it the marker, without using
    // up a shot.
    Input::Cancel();
    Step(2);
    EXPECT_EQ(Game().GetShotsRemaining(), 9);
    EXPECT_TRUE(Shooter().IsInIdleState());
    EXPECT_FALSE(Shooter().GetLandingMarker());
}

TEST_F(LauncherTest, AFingerBackOnTheLauncherShootsNothing)
{
    LoadRows({"01234012340"}, 9, 0);
    Aim(AHEAD);
    // On the muzzle itself there is no direction to shoot in, so the marker goes and the release
    // that follows does nothing.
    Input::Move(Camera::GetMain()->WorldToScreen(Shooter().GetMuzzle()));
    Step();
    EXPECT_FALSE(Shooter().GetLandingMarker());
    LetGo();
    EXPECT_EQ(Game().GetShotsRemaining(), 9);
}

TEST_F(LauncherTest, AMenuClosesForTheEndWhichComesOnce)
{
    LoadRows({"....000...."}, 5, 0);
    Shoot(AHEAD);
    // Opened while the winning shot is still on its way, so the end has to come with the menu in
    // front of it.
    Common::InGameSettingsMenuController::Instance->OnOpenSettings();
    ASSERT_TRUE(StepUntilTurn());
    ASSERT_TRUE(Game().HasWon());
    const Ref<EndGameManager> ending = EndGameManager::Instance;
    // Ending the game again must neither make a second manager nor replace the first.
    Game().EndGame(true);
    Step(30);
    EXPECT_EQ(World::All<EndGameManager>().size(), 1u);
    EXPECT_EQ(EndGameManager::Instance, ending);
}

TEST_F(LauncherTest, ALostLevelGoesOnWithMoreShots)
{
    LoadRows({"....111...."}, 1, 0);
    Shoot(AHEAD);
    ASSERT_TRUE(StepUntilTurn());
    ASSERT_TRUE(Game().IsOver());
    Game().AddMovesRemaining(5);
    // Also true for a game that is still over, so the next check is the one that shows the level
    // goes on.
    ASSERT_TRUE(StepUntilTurn());
    EXPECT_FALSE(Game().IsOver());
    EXPECT_TRUE(Shooter().HasBubbleLoaded());
    EXPECT_TRUE(Shooter().CanSwap());
}

TEST_F(LauncherTest, WhereNoColourIsLeftTheLauncherIsStillFed)
{
    // Wood alone offers no colour, and with no treat on the board the goal stays open, so the game
    // must keep loading bubbles.
    LoadRows({"....WWW...."}, 5, 0, R"({"GoalType": "DropObjectsGoal", "Requirement": 1})");
    for (int shot = 0; shot < 3; ++shot)
    {
        Shoot({shot % 2 ? 1.0f : -1.0f, 1});
        ASSERT_TRUE(StepUntilTurn());
        ASSERT_FALSE(Game().IsOver());
        // A negative colour would be the -1 that stands for none.
        EXPECT_GE(Loaded(), 0);
    }
}

TEST_F(LauncherTest, TheAimLineEndsAtItsLength)
{
    const ShootPathRenderer& line = Object::Create("Line").Add<ShootPathRenderer>();
    std::vector<Strip::Corner> corners;
    float startU = 0;
    float left = 3;
    // Three pieces of 2 units would make 6, but only 3 are allowed. Two pieces add four corners
    // each, the third adds none, and what is left ends at exactly 0.
    for (int piece = 0; piece < 3; ++piece)
        line.GenerateLineBetweenPoints({0, 0}, {0, 2}, corners, startU, left);
    EXPECT_EQ(corners.size(), 2u * 4);
    EXPECT_EQ(left, 0);

    corners.clear();
    startU = 0;
    // A negative length means no limit. The piece from 0 to 5 is drawn from 1 to 4, one unit short
    // at each end, and its 3 units move the texture on by 0.75 each, 2.25 in all.
    float unlimited = -1;
    line.GenerateLineBetweenPoints({0, 0}, {5, 0}, corners, startU, unlimited);
    ASSERT_EQ(corners.size(), 4u);
    EXPECT_FLOAT_EQ(corners[0].Position.X, 1);
    EXPECT_FLOAT_EQ(corners[3].Position.X, 4);
    EXPECT_FLOAT_EQ(startU, 2.25f);
}

TEST_F(LauncherTest, AfterTheLastLevelTheyComeAgainFromTheSecondOn)
{
    int count = 0;
    // Finds the number of levels by asking: as long as a level exists, its number chooses itself.
    while (BubblePopGame::ChooseLevel(count + 1) == count + 1)
        ++count;
    ASSERT_GE(count, 25);
    EXPECT_EQ(BubblePopGame::ChooseLevel(count + 1), 2);
    EXPECT_EQ(BubblePopGame::ChooseLevel(2 * count - 1), count);
    // With 25 levels, 26 gives 2, 49 gives 25 and 50 gives 1, so the first level does come round
    // again, but at the end of the pass.
    EXPECT_EQ(BubblePopGame::ChooseLevel(2 * count), 1);
}
}
