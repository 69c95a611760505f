/*
 * Checks when a tap counts as meant, so that nobody buys or moves by a tap that was aimed at
 * something else. Time is played in frames of a sixtieth of a second: the helpers press, release
 * and then let the pause pass, and a test compares the number of clicks with what the player can
 * have seen by then. Buttons differ in what they cost, and the dearer the button, the stricter the
 * demand. Clicks add up in one counter, which loops set back to 0 before the next round.
 */
#include "WorldTest.h"

#include "engine/drawing/Screen.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Input.h"
#include "engine/interface/Pointer.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Tap.h"

namespace
{
constexpr double Paces[] = {0.1, 0.2, 0.35, 0.5, 0.65, 0.8}; // seconds between two taps

class TapTest : public WorldTest
{
protected:
    Canvas& _menu = Object::Create("Menu").Add<Canvas>();
    int _clicks = 0;

    TapTest() { Step(60); }

    static Button& Place(Canvas& canvas, Cost cost, Vector2 position = {}, Vector2 size = {300, 100})
    {
        auto& box = Object::Create("Button", &canvas.GetObject()).Add<Rectangle>();
        box.SetSize(size);
        box.SetAnchoredPosition(position);
        auto& button = box.GetObject().Add<Button>();
        button.Costs = cost;
        return button;
    }
    Button& PlaceCounted(Canvas& canvas, Cost cost, Vector2 position = {})
    {
        Button& button = Place(canvas, cost, position);
        button.OnClick.Add(&button, [this] { ++_clicks; });
        return button;
    }
    // Over all that is there.
    Canvas& OpenDialog(Cost cost)
    {
        auto& dialog = Object::Create("Dialog").Add<Canvas>();
        dialog.Order = 10;
        PlaceCounted(dialog, cost);
        return dialog;
    }

    static void Tap(double pause, Vector2 place = {})
    {
        Input::Press(Canvas::WorldToScreen(place));
        Input::Release(Canvas::WorldToScreen(place));
        // The frames of the pause are also those in which press and release are seen, so the pause
        // has to last at least two of them.
        Wait(pause);
    }
    static void Swipe(Vector2 way, double pause)
    {
        Input::Press(Canvas::WorldToScreen({}));
        Step();
        Input::Move(Canvas::WorldToScreen(way));
        Step();
        Input::Release(Canvas::WorldToScreen(way));
        Wait(pause);
    }
    static void Wait(double seconds) { Step(static_cast<int>(std::lround(seconds * 60))); }
};
}

TEST_F(TapTest, WhoeverTapsOnBuysNothingThatOpensUnderHisFinger)
{
    for (const double pace : Paces)
    {
        SCOPED_TRACE(pace);
        Wait(1);
        Tap(pace);
        // The dialog opens after 0.7 of the pace and the next tap follows after the other 0.3, so
        // the rhythm of the taps isn't disturbed.
        Tap(pace * 0.7); // it opens between two taps
        Canvas& dialog = OpenDialog(Cost::Much);
        Wait(pace * 0.3);
        // For five seconds the taps never leave a gap longer than the pace, at most 0.8 seconds. A
        // button that costs much doesn't answer as long as that goes on, however long it has been
        // there.
        for (double time = 0; time < 5; time += pace)
            Tap(pace);
        EXPECT_EQ(_clicks, 0);

        Wait(0.9); // now he has seen it
        Tap(pace);
        EXPECT_EQ(_clicks, 1);
        Tap(pace); // the second half of a double click
        EXPECT_EQ(std::exchange(_clicks, 0), 1);
        dialog.GetObject().Destroy();
    }
}

TEST_F(TapTest, WhatCostsLittleAnswersASecondAfterItAppearedAtAnyPace)
{
    for (const double pace : Paces)
    {
        SCOPED_TRACE(pace);
        Wait(1);
        Tap(pace);
        Canvas& dialog = OpenDialog(Cost::Little);
        const double opened = Clock::GetRealTime();
        while (_clicks == 0 && Clock::GetRealTime() < opened + 3)
            Tap(pace);
        // Tap returns only after its pause, which is taken off again to get the moment of the tap
        // itself. The first tap after the button is ready may come up to one pace late, hence the
        // pace in the upper limit.
        const double answered = Clock::GetRealTime() - pace - opened;
        EXPECT_GE(answered, 0.85);
        EXPECT_LE(answered, 0.95 + pace);
        _clicks = 0;
        dialog.GetObject().Destroy();
    }
}

TEST_F(TapTest, WhoeverHasOpenedItHimselfIsAnsweredAtOnce)
{
    const Vector2 elsewhere{0, -700};
    Canvas* offer = nullptr;
    Button& opener = Place(_menu, Cost::Nothing, elsewhere);
    opener.OnClick.Add(&opener, [&] { offer = &OpenDialog(Cost::Much); });
    const struct
    {
        const char* Who;
        std::function<void()> Before;
        int Clicks;
    } cases[] = {
        {"reads, and taps once", [] { Wait(0.4); }, 1},
        {"can't have seen anything", [] { Wait(0.1); }, 0},
        {"has tapped elsewhere",
         [] {
             Tap(0.4, {0, 500});
         },
         1},
        {"has swiped there",
         [] {
             Swipe({0, 300}, 0.4);
         },
         1},
    };
    for (const auto& [who, before, clicks] : cases)
    {
        SCOPED_TRACE(who);
        Wait(1);
        // This tap makes the handler open the dialog and set the offer. With its pause of 0.05 the
        // dialog has been there for about 0.45 seconds in the first case and 0.15 in the second,
        // which is too short to have seen it.
        Tap(0.05, elsewhere);
        before();
        Tap(0.1);
        EXPECT_EQ(std::exchange(_clicks, 0), clicks);
        offer->GetObject().Destroy();
    }
    OpenDialog(Cost::Much);
    Wait(1);
    // Press and release both lie on the button, which reaches to 150. It is the way of 100 between
    // them that makes it no tap.
    Swipe({100, 0}, 0.1); // is no tap
    EXPECT_EQ(_clicks, 0);
}

TEST_F(TapTest, WhatComesByItselfAnswersWhenItCanHaveBeenSeenAsItIs)
{
    Canvas& dialog = OpenDialog(Cost::Much);
    Button& button = *dialog.GetInChildren<Button>();
    // Each change makes the button something new to the player, so the wait begins again. Where a
    // value is changed and set back, a step lies between, or no frame would ever see the
    // difference.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"opens", [] {}},
        {"can be used", [&] { std::exchange(button.IsInteractable, false), Step(), button.IsInteractable = true; }},
        {"moves into place",
         [&] {
             button.GetObject().GetRectangle()->SetAnchoredPosition({200, 0});
         }},
        {"has a price", [&] { button.Costs = Cost::Little, Step(), button.Costs = Cost::Much; }},
    };
    for (const auto& [what, change] : changes)
    {
        SCOPED_TRACE(what);
        change();
        Wait(0.6);
        // The place 100 is on the button both before and after its move by 200, as it is 300 wide.
        Tap(0.1, {100, 0});
        EXPECT_EQ(_clicks, 0);
        Wait(1);
        Tap(0.1, {100, 0});
        EXPECT_EQ(std::exchange(_clicks, 0), 1);
        Wait(2);
    }
}

TEST_F(TapTest, ATapThatCameTooEarlyMayBeTriedAgain)
{
    Button& opener = Place(_menu, Cost::Nothing, {0, -700});
    opener.OnClick.Add(&opener, [&] { OpenDialog(Cost::Much); });
    Tap(0.15, {0, -700});
    // This comes 0.15 seconds after the player has opened the dialog and is too early. It doesn't
    // start a new wait: the next one, at 0.45, already counts.
    Tap(0.3);
    EXPECT_EQ(_clicks, 0);
    Tap(0.3);
    EXPECT_EQ(_clicks, 1);
}

TEST_F(TapTest, ATapStopsARunningListAndMeansNothingInIt)
{
    auto& view = Object::Create("View", &_menu.GetObject()).Add<Rectangle>();
    view.SetSize({900, 900});
    auto& list = view.GetObject().Add<ScrollView>();
    auto& content = Object::Create("Content", &view.GetObject()).Add<Rectangle>();
    content.SetSize({900, 9000});
    list.Content = &content;
    auto& box = Object::Create("Button", &content.GetObject()).Add<Rectangle>();
    box.SetSize({900, 9000});
    auto& button = box.GetObject().Add<Button>();
    button.OnClick.Add(&button, [this] { ++_clicks; });
    Swipe({0, 300}, 0.1);
    // If the list didn't run, the tap below would be a plain click and the rest would prove
    // nothing.
    ASSERT_TRUE(list.IsRunning());
    Tap(0.1);
    EXPECT_FALSE(list.IsRunning());
    EXPECT_EQ(_clicks, 0);
    Tap(0.1);
    EXPECT_EQ(_clicks, 1);
}

TEST_F(TapTest, ANeighbourOfWhatWasTappedIsAnotherPlace)
{
    PlaceCounted(_menu, Cost::Much, {0, 110});
    PlaceCounted(_menu, Cost::Much);
    Wait(1);
    // The buttons reach from 60 to 160 and from -50 to 50. The two taps are only 70 apart and
    // follow each other quickly, but they hit different buttons, so both count.
    Tap(0.1, {0, 100});
    Tap(0.1, {0, 30});
    EXPECT_EQ(_clicks, 2);
}

TEST_F(TapTest, WhatADialogCoveredWasNotInSight)
{
    for (const Cost cost : {Cost::Little, Cost::Much})
    {
        Button& below = PlaceCounted(_menu, cost);
        auto& notice = Object::Create("Notice").Add<Canvas>();
        notice.Order = 10;
        Button& ok = Place(notice, Cost::Nothing);
        ok.OnClick.Add(&ok, [&] { notice.GetObject().Destroy(); });
        // The button below has been there for two seconds, but under the notice. Its time begins
        // only when the first tap closes the notice; the second tap, 0.3 later, is too early, and
        // the third comes after a full second.
        Wait(2);
        Tap(0.3);
        Tap(0.3);
        EXPECT_EQ(_clicks, 0);
        Wait(0.7);
        Tap(0.1);
        EXPECT_EQ(std::exchange(_clicks, 0), 1);
        below.GetObject().Destroy();
        Wait(1);
    }
}

// A tap there makes a move, and uses up what the player holds.
TEST_F(TapTest, TheBoardIsMeantASecondAfterADialogHasClosedAboveIt)
{
    const auto mayCost = [](Cost cost, Vector2 place = {})
    {
        Input::Press(Canvas::WorldToScreen(place));
        Step();
        // This is asked while the finger is still down, as the board would do it when a touch
        // begins.
        const bool isMeant = !Input::IsOnControl() && Pointer::GetTap().MayCost(cost);
        Input::Release(Canvas::WorldToScreen(place));
        Wait(0.4);
        return isMeant;
    };
    const auto closeDialog = []
    {
        auto& dialog = Object::Create("Dialog").Add<Canvas>();
        Place(dialog, Cost::Nothing).OnClick.Add(&dialog, [&] { dialog.GetObject().Destroy(); });
        Wait(1);
        Tap(0.4);
    };
    closeDialog();
    EXPECT_FALSE(mayCost(Cost::Little));
    // Away from where the dialog was tapped, even a dear move is allowed at once.
    EXPECT_TRUE(mayCost(Cost::Much, {0, 400}));
    closeDialog();
    // These taps come about 0.4, 0.8 and 1.2 seconds after the dialog has closed, so only the
    // third is late enough.
    EXPECT_FALSE(mayCost(Cost::Little));
    EXPECT_FALSE(mayCost(Cost::Little));
    EXPECT_TRUE(mayCost(Cost::Little));
    EXPECT_FALSE(mayCost(Cost::Much)); // what these taps have bought
    Wait(0.6);
    EXPECT_TRUE(mayCost(Cost::Much));
}

TEST_F(TapTest, ADoubleClickMakesOneMove)
{
    const auto mayMove = [](double pause, Vector2 place = {}, double held = 0)
    {
        Wait(pause);
        Input::Press(Canvas::WorldToScreen(place));
        Step();
        // Time held comes before the question, so a finger that stays down can be told from a
        // quick tap.
        Wait(held);
        const bool isMeant = Pointer::GetTap().MayMove();
        Input::Release(Canvas::WorldToScreen(place));
        Step();
        return isMeant;
    };
    EXPECT_TRUE(mayMove(1));
    EXPECT_FALSE(mayMove(0.1));
    EXPECT_TRUE(mayMove(0.2)); // who taps on quickly is only slowed down
    EXPECT_TRUE(mayMove(0.1, {0, 200}));
    EXPECT_TRUE(mayMove(0.1, {0, 200}, 0.3)); // aims
    EXPECT_TRUE(mayMove(0.35, {0, 200}));

    World::SetFocus(false);
    Wait(1);
    World::SetFocus(true);
    // A second has passed, which would be enough for any tap, but the first press after the window
    // has regained the focus doesn't count.
    EXPECT_FALSE(mayMove(0)); // was meant for the window
    EXPECT_TRUE(mayMove(0.35));
}

TEST_F(TapTest, TheClickThatBringsTheWindowBackBuysNothing)
{
    const auto comeBack = []
    {
        World::SetFocus(false);
        Wait(1);
        World::SetFocus(true);
    };
    for (const Cost cost : {Cost::Little, Cost::Much})
    {
        const Canvas& dialog = OpenDialog(cost);
        Wait(1);
        comeBack();
        Tap(1);
        EXPECT_EQ(_clicks, 0);
        Tap(1);
        EXPECT_EQ(std::exchange(_clicks, 0), 1);
        dialog.GetObject().Destroy();
        // The dialog has to be gone before the press after the loop, which is meant to fall on no
        // control.
        Step();
    }
    comeBack();
    Input::Press(Canvas::WorldToScreen({}));
    Step();
    EXPECT_FALSE(Input::IsOnControl()); // but it may begin to aim
    EXPECT_FALSE(Pointer::GetTap().MayCost(Cost::Much));
    // Holding on shows that the finger means the board: what was refused as a tap becomes a move.
    Wait(0.3);
    EXPECT_TRUE(Pointer::GetTap().MayMove());
    Input::Release(Canvas::WorldToScreen({}));
    Step();
}

TEST_F(TapTest, AKeyIsAFingerThatStaysInOnePlace)
{
    const Canvas& first = OpenDialog(Cost::Little);
    Canvas& second = OpenDialog(Cost::Little);
    Wait(1);
    // A key names its button and has no place on the screen. Going from one button to another
    // therefore isn't a change of place: the second press, 0.3 seconds after the first, is held
    // back like a double click, although it is for another dialog.
    const auto press = [](const Canvas& dialog) { Pointer::PressKey(*dialog.GetInChildren<Button>()); };
    press(first);
    Wait(0.3);
    press(second);
    EXPECT_EQ(_clicks, 1);
    Wait(0.9);
    press(second);
    EXPECT_EQ(_clicks, 2);
}
