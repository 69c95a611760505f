/*
 * Plays small bingo levels and checks the rules that act on a running game: the ball timer and
 * what halts it, specials, boosts, powerups and the end of a level. A test loads its level through
 * the base fixture, waits for a ball to come to rest, then acts by screen taps or direct calls to
 * the managers. Results are read back from the same singletons that the game uses. That wait
 * matters, because Call and TimeLeft both dereference the top ball.
 */
#include "BingoLevelTest.h"

#include "engine/interface/Canvas.h"
#include "game/bingo/powerups/Powerups.h"
#include "game/levelkit/boosts/BoostsManager.h"
#include "game/levelkit/ending/EndGameManager.h"
#include "game/levelkit/powerups/InGamePowerups.h"
#include "game/tutorial/TutorialManager.h"

namespace Bingo
{
class BingoGameTest : public BingoLevelTest
{
protected:
    using SpecialType = SpecialsManager::SpecialType;

    static void Hold(SpecialType special) { Specials().AddPowerup(special); }
    static void UseSpecial() { Specials().GetNewestButton()->Use(); }
    template <class T>
    static T& PickUp()
    {
        // Takes the first T in the scene, so the level must hold at least one; front() of an empty
        // list is undefined.
        T& powerup = *World::All<T>().front();
        Input::Press({5, 900});
        Step();
        // The pointer is still down at this point. Releasing it and stepping once more lets a test
        // begin its next tap with a fresh press.
        InGamePowerups::Instance->UsePowerup(&powerup); // by the release
        Input::Release({5, 900});
        Step();
        return powerup;
    }
    // Seconds until the next ball. There must be a top ball.
    static float TimeLeft() { return Balls().GetTopBall()->GetStreakTimer().GetTimeRemaining(); }
};

TEST_F(BingoGameTest, BallsComeAtOnceAndThenByTheTimer)
{
    Load("[{}]", 3);
    Step();
    ASSERT_EQ(1u, Balls().GetPreviousBalls().size());
    ASSERT_TRUE(StepUntilCalled());
    EXPECT_NEAR(2.5, TimeLeft(), 0.05);
    // Frames run at 60 a second: 140 of them make 2.33 s, just short of the 2.5 s a ball lasts,
    // and the 15 below bring it to 2.58 s, just past it.
    Step(140);
    EXPECT_EQ(1u, Balls().GetPreviousBalls().size());
    Step(15);
    EXPECT_EQ(2u, Balls().GetPreviousBalls().size());
    // Of three balls two are out, so one is left.
    EXPECT_EQ(1, Balls().BallsRemaining);
}

TEST_F(BingoGameTest, EachNumberIsCalledOnce)
{
    Load("[{}]", 40);
    std::set<int> called;
    for (int ball = 0; ball < 40; ++ball)
    {
        ASSERT_TRUE(StepUntilCalled());
        // insert() reports false for a number that is already in the set, so a repeated call fails
        // here.
        EXPECT_TRUE(called.insert(Balls().GetTopBall()->Number).second);
        // Draws the next ball at once instead of waiting 2.5 s for the timer forty times over.
        Balls().Spawn();
    }
}

TEST_F(BingoGameTest, AMenuStopsTheBallsTime)
{
    Load("[{}]");
    ASSERT_TRUE(StepUntilCalled());
    Step(60);
    const float left = TimeLeft();
    Menu().OnOpenSettings();
    // Five seconds, twice the life of a ball: a timer that ran on behind the menu would have drawn
    // another by now.
    Step(300);
    EXPECT_FLOAT_EQ(left, TimeLeft());
    Menu().OnCloseSettings();
    // The cast drops a part of a frame, and the three extra frames make up for it. With 1.5 s left
    // this steps 93 frames.
    Step(static_cast<int>(left * 60) + 3);
    EXPECT_EQ(2u, Balls().GetPreviousBalls().size());
}

// The player looks at another window while a lesson explains what he has just won.
TEST_F(BingoGameTest, APauseWithinALessonLeavesTheBallAtRest)
{
    Load("[{}]");
    ASSERT_TRUE(StepUntilCalled());
    // The state is set by hand, so no lesson really runs. What counts is that regaining the focus
    // must not restart the ball while this state holds.
    Mode().CurrentGameState = GameState::TUTORIAL;
    World::SetFocus(false);
    Step(60);
    World::SetFocus(true);
    Step(2);
    const float left = TimeLeft();
    Step(60);
    EXPECT_FLOAT_EQ(left, TimeLeft());
    // From here the time must run again, which shows that the ball was held and not stopped for
    // good.
    Mode().OnTutorialEnd();
    Step(60);
    EXPECT_LT(TimeLeft(), left);
}

TEST_F(BingoGameTest, ThreeTimelyMatchesEarnASpecial)
{
    Load("[{}, {}]");
    ASSERT_TRUE(StepUntilCalled());
    // Read before the taps, so the gift is compared with the type that was announced, even if the
    // manager moves on to another when it hands this one out.
    const SpecialType next = StreakManager::Instance->NextSpecialType;
    for (int x = 0; x < 3; ++x)
    {
        // Checked ahead of the first, second and third match, so a special that came after one or
        // two of them would fail.
        EXPECT_EQ(0, Specials().GetPowerupsCount());
        Call(Square(x, 0));
        TapOn(Square(x, 0));
    }
    ASSERT_EQ(1, Specials().GetPowerupsCount());
    EXPECT_EQ(next, Specials().GetNewestButton()->GetPowerup()->GetSpecialType());
}

TEST_F(BingoGameTest, FreeDaubMatchesAnySquare)
{
    Load(R"([{"SpecifiedTiles": [{"PositionX": 2, "PositionY": 2, "TileType": "POWERUP_ONLY"}]}])");
    ASSERT_TRUE(StepUntilCalled());
    // Even with the right number called, a tap leaves a POWERUP_ONLY square unmatched; the free
    // daub below is what gets through.
    Call(Square(2, 2));
    TapOn(Square(2, 2));
    ASSERT_FALSE(Square(2, 2).IsMatched());
    Hold(SpecialType::FREE_DAUB);
    UseSpecial();
    Step(20); // else it is a double click
    TapOn(Square(2, 2));
    EXPECT_TRUE(Square(2, 2).IsMatched());
    EXPECT_EQ(GameState::PLAYING, Mode().CurrentGameState);
}

TEST_F(BingoGameTest, GoldenBallCallsTheChosenNumber)
{
    Load("[{}]");
    Hold(SpecialType::GOLDEN_BALL);
    // Used before a ball is out, the special must be refused and kept, hence the count of 1 below.
    UseSpecial(); // no ball yet
    ASSERT_EQ(1, Specials().GetPowerupsCount());
    Step(10);
    UseSpecial();
    ASSERT_TRUE(Specials().IsSpecialBlockingInput());
    Step(30);
    GoldenBallOption& option = *GoldenBallSpecial::Instance->GetOptions()[1];
    // The option's place is converted by the canvas, not by the camera that OnScreen uses for
    // squares.
    TapOn(Canvas::WorldToScreen(option.GetObject().GetPosition()));
    EXPECT_EQ(option.Number, Balls().GetTopBall()->Number);
    // The chosen ball starts with its full time, not with what was left of the one before.
    EXPECT_NEAR(2.5, TimeLeft(), 0.1);
    EXPECT_FALSE(Specials().IsSpecialInUse());
}

TEST_F(BingoGameTest, ExtraBallsBoosterBringsFiveMore)
{
    Load("[{}]", 3);
    ASSERT_TRUE(StepUntilCalled());
    // Taken before the boost. Of three balls one is out, so the count goes from 2 to 7.
    const int balls = Balls().BallsRemaining;
    Common::InGameStats::Instance->StatsCache.Set("NUM_BOOST2", 1);
    BoostsManager::Instance->ApplyBoosts();
    Step();
    EXPECT_EQ(balls + 5, Balls().BallsRemaining);
}

TEST_F(BingoGameTest, LastBallsLoseAndFiveMoreGoOn)
{
    Load("[{}]", 1);
    // Nine cleared cards can't be reached with one ball, so the level ends as a loss when that
    // ball's time is up.
    ASSERT_TRUE(StepUntil([] { return Mode().IsOver(); }));
    EXPECT_FALSE(Mode().HasWon());
    Step(120);
    Mode().AddMovesRemaining(5);
    Step();
    // One of the five new balls is called straight away, which leaves 4.
    EXPECT_EQ(4, Balls().BallsRemaining);
    EXPECT_EQ(GameState::PLAYING, Mode().CurrentGameState);
}

TEST_F(BingoGameTest, AGiftIsNotExplainedOnceTheLevelIsWon)
{
    Object::Create(*Template::Find("tutorial/manager"));
    Load("[{}]", 20, "TILES_MATCHED", 3);
    ASSERT_TRUE(StepUntilCalled());
    // The third match does two things at once: it completes the streak that earns a special and
    // reaches the goal of 3. The lesson about the gift must then give way to the victory.
    for (int x = 0; x < 3; ++x)
    {
        Call(Square(x, 0));
        TapOn(Square(x, 0));
    }
    ASSERT_EQ(1, Specials().GetPowerupsCount());
    ASSERT_EQ(GameState::TUTORIAL, Mode().CurrentGameState);
    Step(30);
    EXPECT_FALSE(Common::TutorialKit::TutorialManager::Instance->IsTutorialRunning);
    EXPECT_TRUE(Mode().HasWon());
}

TEST_F(BingoGameTest, TheTapThatALessonAsksForUsesTheGift)
{
    Object::Create(*Template::Find("tutorial/manager"));
    Load("[{}]");
    ASSERT_TRUE(StepUntilCalled());
    Hold(SpecialType::FREE_DAUB);
    Mode().TeachNews();
    ASSERT_TRUE(StepUntil([] { return TutorialManager::Instance->IsTutorialRunning; }, 60));
    Step(10);
    TapOn(Canvas::WorldToScreen(Specials().GetNewestButton()->GetObject().GetPosition()));
    Step(2);
    ASSERT_TRUE(Specials().IsSpecialInUse());
    // No Call comes first, because a free daub matches whatever number the ball shows.
    TapOn(Square(2, 2));
    EXPECT_TRUE(Square(2, 2).IsMatched());
    // Two ball lives. More than one ball afterwards proves that the timer came back after the
    // lesson.
    Step(300);
    EXPECT_GT(Balls().GetPreviousBalls().size(), 1u) << "the balls go on";
}

// Whatever is open when the level ends leaves the screen, and nothing ends it twice.
TEST_F(BingoGameTest, EndTakesTheControlsAway)
{
    Load("[{}]", 20, "TILES_MATCHED", 1);
    ASSERT_TRUE(StepUntilCalled());
    Hold(SpecialType::FREE_DAUB);
    Hold(SpecialType::GOLDEN_BALL);
    // The golden ball was added last, so it is the newest button and the one in use when the level
    // ends.
    UseSpecial();
    Mode().EndGame(true);
    EXPECT_FALSE(Specials().IsSpecialInUse());
    UseSpecial();
    // A second end with the opposite result must change nothing: the win stands, and there is
    // still one EndGameManager.
    Mode().EndGame(false);
    Step(200);
    EXPECT_EQ(GameState::ENDGAME, Mode().CurrentGameState);
    EXPECT_TRUE(Mode().HasWon());
    EXPECT_EQ(1u, World::All<EndGameManager>().size());
}

TEST_F(BingoGameTest, PowerupsReachSquaresAndCrates)
{
    Load(R"([{"Obstacles": [{"ObstacleType": "CRATE", "PositionX": 2, "PositionY": 1}]}])");
    ASSERT_TRUE(StepUntilCalled());
    const auto countMatched = []
    { return std::ranges::count_if(Cards().Boards[0]->Tiles, [](const auto& tile) { return tile->IsMatched(); }); };

    PickUp<HammerPowerup>();
    // While a powerup waits for its target the ball's time stands still, so a second later the
    // same time is left.
    const float left = TimeLeft();
    Step(60);
    EXPECT_FLOAT_EQ(left, TimeLeft());
    TapOn(Square(4, 4));
    ASSERT_TRUE(StepUntil([] { return World::All<Effect>().empty(); }));
    EXPECT_TRUE(Square(4, 4).IsMatched());

    PickUp<HorizontalRocketPowerup>();
    TapOn(Square(0, 1));
    // The wait below is over at once when no Effect exists, so another frame passes first to let
    // the rocket appear.
    Step();
    ASSERT_TRUE(StepUntil([] { return World::All<Effect>().empty(); }));
    // One square from the hammer and four from row 1. The fifth, at (2, 1), lost its crate to the
    // rocket but isn't matched by the same hit.
    EXPECT_EQ(1 + 4, countMatched());
    EXPECT_FALSE(Square(2, 1).Obstacle);
    const std::vector<int> open = BallNumberGenerator::Instance->GetAvailableNumbersOnBoard();
    EXPECT_EQ(std::ranges::count(open, Square(2, 1).Number), 1) << "what lay below the crate can never be called";

    PickUp<VerticalRocketPowerup>();
    TapOn(Square(2, 3));
    Step();
    ASSERT_TRUE(StepUntil([] { return World::All<Effect>().empty(); }));
    // Column 2 adds five new squares, among them (2, 1), which is open now.
    EXPECT_EQ(1 + 4 + 5, countMatched());

    // This one needs no target: the button fires it, and six more squares make 16 in total.
    PickUp<RandomMatchPowerup>().OnButtonClicked();
    ASSERT_TRUE(StepUntil([] { return World::All<Effect>().empty(); }));
    EXPECT_EQ(1 + 4 + 5 + 6, countMatched());
    EXPECT_FALSE(InGamePowerups::Instance->HasActivePowerup());
}

TEST_F(BingoGameTest, ARocketMarksTheCardThatItWasSentTo)
{
    Load("[{}, {}]");
    ASSERT_TRUE(StepUntilCalled());
    PickUp<HorizontalRocketPowerup>();
    TapOn(Square(0, 1));
    // Tries to change cards while the rocket is still under way. The square checked below is on
    // card 0, where the rocket was sent.
    Drag(-50);
    ASSERT_TRUE(StepUntil([] { return World::All<Effect>().empty(); }));
    EXPECT_TRUE(Square(4, 1).IsMatched());
    Drag(-50);
    // With two cards, two drags that both counted would lead back to card 0, so index 1 means that
    // exactly one of them did.
    EXPECT_EQ(1, Cards().GetCurrentBoardIndex());
}
}
