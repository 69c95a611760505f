/*
 * Plays a user's fingers, wheel and keys against controls on a canvas and checks what they do.
 * Input is given first and takes effect as the world steps, so the helpers for taps and drags step
 * by themselves, while tests that call Input directly have to step before they look. Places are
 * given from the centre of the canvas, with y upwards, and turned into screen pixels on the way.
 * Buttons made by the helper add to one counter that lives as long as the test.
 */
#include "WorldTest.h"

#include "engine/drawing/Screen.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/Input.h"
#include "engine/interface/InputField.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/interface/Picking.h"
#include "engine/interface/Pointer.h"
#include "engine/interface/RectangleMask.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Texts.h"
#include "engine/interface/Toggle.h"
#include "engine/interface/CanvasGroup.h"

namespace
{
class Plate : public Graphic
{
    FIELDS_OF(Graphic)
};

class InterfaceTest : public WorldTest
{
protected:
    Canvas& _canvas = Object::Create("Canvas").Add<Canvas>();
    int _clicks = 0;

    static Rectangle& AddBox(Object& parent, const char* name, Vector2 position, Vector2 size)
    {
        Rectangle& box = Object::Create(name, &parent).Add<Rectangle>();
        box.SetSize(size);
        box.SetAnchoredPosition(position);
        return box;
    }
    template <class T>
    static T& AddBox(Object& parent, const char* name, Vector2 position, Vector2 size)
    {
        // Without a type in angle brackets the call goes to the plain function above, since T
        // can't be deduced from the arguments.
        return AddBox(parent, name, position, size).GetObject().Add<T>();
    }
    Button& AddButton(Object& parent, const char* name, Vector2 position = {}, Vector2 size = {200, 100})
    {
        Button& button = AddBox<Button>(parent, name, position, size);
        // One counter serves all buttons of a test, so it tells how many clicks there were but not
        // on which button.
        button.OnClick.Add(&button, [this] { ++_clicks; });
        return button;
    }
    static Vector2 Pixel(Vector2 fromCenter) { return Canvas::WorldToScreen(fromCenter); }
    static void Tap(Vector2 fromCenter)
    {
        Input::Press(Pixel(fromCenter));
        Input::Release(Pixel(fromCenter));
        // Press and release come before the same step, yet they are seen on two frames, one after
        // the other. After a single step the release would still be waiting.
        Step(2);
    }
    static void Drag(Vector2 from, Vector2 to, int frames)
    {
        Input::Press(Pixel(from));
        Step();
        for (int frame = 1; frame <= frames; ++frame)
        {
            // The last frame reaches the goal exactly, as the fraction is then 1. With 5 frames
            // from 0 to 100 the finger stops at 20, 40, 60, 80 and 100.
            Input::Move(Pixel(Lerp(from, to, static_cast<float>(frame) / static_cast<float>(frames))));
            Step();
        }
        Input::Release(Pixel(to));
        Step();
    }
};
}

REGISTER_COMPONENT(Plate)

TEST_F(InterfaceTest, AQuickTapIsSeenOnTwoFrames)
{
    Input::Press({10, 20});
    Input::Release({30, 20});
    Step();
    EXPECT_TRUE(Input::WentDown());
    // The first frame still reports the place of the press, although the release at 30 was given
    // before it.
    EXPECT_EQ(Input::GetPosition(), (Vector2{10, 20}));
    Step();
    EXPECT_TRUE(Input::WentUp());
    EXPECT_FALSE(Input::IsDown());
    Step();
    EXPECT_EQ(Input::GetPhase(), TouchPhase::None);
}

TEST_F(InterfaceTest, OnlyPressAndReleaseOnTheSameReadyButtonClick)
{
    Button& button = AddButton(_canvas.GetObject(), "Button");
    AddButton(_canvas.GetObject(), "Other", {0, 300});
    Tap({0, 0});
    EXPECT_EQ(_clicks, 1);
    // The first drag begins on the button and ends on the other one; the second begins beside the
    // button, which reaches only to 100, and ends on it. Neither is a click on one button.
    Drag({0, 0}, {0, 300}, 3);
    Drag({400, 0}, {0, 0}, 3);
    EXPECT_EQ(_clicks, 1);

    // Three things block the button in turn: its group, its canvas and its own switch. The group
    // also blocks a click made by code. Each is lifted before the next is tried, so that none
    // hides the failure of another.
    CanvasGroup& group = _canvas.GetObject().Add<CanvasGroup>();
    group.IsInteractable = false;
    Tap({0, 0});
    button.Click();
    group.IsInteractable = true;
    _canvas.SetEnabled(false);
    Tap({0, 0});
    _canvas.SetEnabled(true);
    button.IsInteractable = false;
    Tap({0, 0});
    EXPECT_EQ(_clicks, 1);
    button.IsInteractable = true;
    Tap({0, 0});
    EXPECT_EQ(_clicks, 2);
    // Whatever the clicks did to the button's scale must be over by now, and the scale back at
    // exactly 1.
    Step(20);
    EXPECT_EQ(button.GetObject().GetLocalScale(), (Vector2{1, 1}));
}

TEST_F(InterfaceTest, WhatIsInFrontStopsClicksButNotTouches)
{
    Button& button = AddButton(_canvas.GetObject(), "Button");
    Object& front = Object::Create("Front");
    front.Add<Canvas>().Order = 5;
    Plate& shade = AddBox<Plate>(front, "Shade", {}, {1080, 1920});

    // A cover takes the clicks but doesn't make the button count as hidden. The touch itself still
    // arrives, and not as one on a control, so what listens to bare touches can use it.
    EXPECT_EQ(Picking::FindCover(button.GetObject()), &shade.GetObject());
    EXPECT_TRUE(Picking::IsShown(button.GetObject()));
    Input::Press(Pixel({}));
    Step();
    EXPECT_TRUE(Input::WentDown());
    EXPECT_FALSE(Input::IsOnControl());
    Input::Release(Pixel({}));
    Step();
    EXPECT_EQ(_clicks, 0);

    shade.StopsClicks = false;
    EXPECT_EQ(Picking::FindCover(button.GetObject()), nullptr);
    Input::Press(Pixel({}));
    Input::Release(Pixel({}));
    Step(2);
    EXPECT_TRUE(Input::WentUp());
    EXPECT_TRUE(Input::IsOnControl()); // the board must not take the release for itself
    EXPECT_EQ(_clicks, 1);
}

TEST_F(InterfaceTest, AMaskKeepsFingersFromWhatItHides)
{
    Rectangle& window = AddBox(_canvas.GetObject(), "Window", {}, {300, 300});
    window.GetObject().Add<RectangleMask>();
    // The button reaches from 50 to 250 in height, the window only to 150. The tap at 200 would
    // hit the button but lies outside the window; the one at 100 lies in both.
    AddButton(window.GetObject(), "Button", {0, 150}, {200, 200});
    Tap({0, 200});
    EXPECT_EQ(_clicks, 0);
    Tap({0, 100});
    EXPECT_EQ(_clicks, 1);
}

TEST_F(InterfaceTest, AVerticalListInAPagerHandsSidewaysDragsOnAndButtonsInItDoNotClick)
{
    const auto addView = [](Object& parent, const char* name, Vector2 content)
    {
        ScrollView& view = AddBox<ScrollView>(parent, name, {}, {400, 400});
        view.Content = &AddBox(view.GetObject(), "Content", {}, content);
        // A pointer is returned because a lambda with a deduced type would otherwise try to copy
        // the view.
        return &view;
    };
    ScrollView* pager = addView(_canvas.GetObject(), "Pager", {1200, 400});
    pager->IsHorizontal = true;
    pager->IsVertical = false;
    ScrollView* list = addView(pager->Content->GetObject(), "List", {400, 1000});
    AddButton(list->Content->GetObject(), "Button");
    // This shows the upper end of the list. The content is 600 higher than the view, half of it on
    // each side, so it moves down by 300. The first button then lies below the view, and the one
    // added at 300 comes to its centre, under the finger.
    list->SetNormalizedPosition({0, 1});
    EXPECT_EQ(list->Content->GetAnchoredPosition().Y, -300);

    AddButton(list->Content->GetObject(), "Shown", {0, 300});
    Drag({0, 0}, {0, 100}, 5);
    EXPECT_GT(list->Content->GetAnchoredPosition().Y, -210);
    EXPECT_GT(list->Velocity.Y, 0);
    const float thrown = list->Content->GetAnchoredPosition().Y;
    Step(10);
    EXPECT_GT(list->Content->GetAnchoredPosition().Y, thrown);
    Step(600);
    EXPECT_EQ(list->Velocity, Vector2{});
    EXPECT_EQ(pager->Content->GetAnchoredPosition().X, 0);

    const float rested = list->Content->GetAnchoredPosition().Y;
    // The drag goes mostly sideways, 100 against 20, so the pager takes all of it. The list may
    // not even follow the 20 upwards.
    Drag({0, 0}, {-100, 20}, 5);
    EXPECT_LT(pager->Content->GetAnchoredPosition().X, -90);
    EXPECT_EQ(list->Content->GetAnchoredPosition().Y, rested);
    EXPECT_EQ(_clicks, 0);
}

TEST_F(InterfaceTest, TheWheelMovesTheListThatHidesSomething)
{
    const auto addView = [](Object& parent, const char* name, float contentHeight)
    {
        ScrollView& view = AddBox<ScrollView>(parent, name, {}, {400, 400});
        view.Content = &AddBox(view.GetObject(), "Content", {}, {400, contentHeight});
        return &view;
    };
    ScrollView* list = addView(_canvas.GetObject(), "List", 2000);
    // The inner view is as high as its content and has nothing to scroll. It lies under the
    // pointer, but the wheel has to go on to the list around it.
    ScrollView* offers = addView(list->Content->GetObject(), "Offers", 400);
    AddButton(offers->Content->GetObject(), "Button");
    Input::Move(Pixel({}));
    Step();

    Pointer::Scroll(-1);
    Step(120);
    const float lower = list->Content->GetAnchoredPosition().Y;
    EXPECT_GT(lower, 100);
    Pointer::Scroll(-5);
    // After one frame most of the long way down is still to come. Turning the wheel back must drop
    // that rest, or the list would end up lower than before.
    Step();
    Pointer::Scroll(1); // turned back, it doesn't first run out
    Step(120);
    EXPECT_LT(list->Content->GetAnchoredPosition().Y, lower);
    EXPECT_EQ(_clicks, 0);
}

TEST_F(InterfaceTest, GroupsInGroupsSettleBeforeAnyoneReadsAPlace)
{
    Rectangle& column = AddBox(_canvas.GetObject(), "Column", {}, {400, 10});
    LayoutGroup& lines = column.GetObject().Add<LayoutGroup>();
    lines.Way = LayoutGroup::Direction::Column;
    lines.FitsItself = true;
    lines.StretchesAcross = true;
    lines.Spacing = 10;
    lines.Top = 20;
    Rectangle& row = AddBox(column.GetObject(), "Row", {}, {1, 100});
    LayoutGroup& cells = row.GetObject().Add<LayoutGroup>();
    cells.SharesLength = true;
    Rectangle& left = AddBox(row.GetObject(), "Left", {}, {50, 50});
    Rectangle& right = AddBox(row.GetObject(), "Right", {}, {50, 50});
    Rectangle& last = AddBox(column.GetObject(), "Last", {}, {1, 60});

    // No step comes before this: asking for a size has to settle the groups first. The height is
    // 20 at the top, 100 for the row, 10 between and 60 for the last, 190 in all. The column's
    // upper edge is then at 95, and the last one's centre at 95 - 20 - 100 - 10 - 30 = -65.
    EXPECT_EQ(column.GetSize(), (Vector2{400, 190}));
    EXPECT_EQ(left.GetSize().X, 200);
    EXPECT_EQ(right.GetObject().GetPosition().X, 100);
    EXPECT_EQ(last.GetObject().GetPosition().Y, -65);

    left.GetObject().SetActive(false);
    EXPECT_EQ(right.GetSize().X, 400);
    last.GetObject().Destroy();
    Step();
    // The gap goes together with the last box, since only one child is left: 20 + 100.
    EXPECT_EQ(column.GetSize().Y, 120);
    EXPECT_FALSE(Layout::IsPending());
}

TEST_F(InterfaceTest, ACanvasFitsItsReferenceToTheScreen)
{
    Object& object = Object::Create("Menu");
    // The canvas is switched off while it gets its reference, so it is already set when the canvas
    // becomes active.
    object.SetActive(false);
    Canvas& menu = object.Add<Canvas>();
    menu.Reference = {1334, 2320};
    object.SetActive(true);
    Rectangle& corner = AddBox(object, "Corner", {}, {0, 0});
    corner.SetAnchors({1, 1}, {1, 1});
    // The width allows a scale of 0.810 and the height one of 0.828. The smaller is taken, so that
    // the whole reference fits.
    EXPECT_NEAR(menu.GetScale(), 1080.0f / 1334, 1e-5f);
    EXPECT_NEAR(corner.GetObject().GetPosition().X, 540, 0.01f);
    EXPECT_NEAR(Picking::CenterOf(corner.GetObject()).Y, 1920, 0.01f);
}

TEST_F(InterfaceTest, AFieldTakesWholeLettersUpToItsLength)
{
    InputField& field = AddBox<InputField>(_canvas.GetObject(), "Field", {}, {300, 80});
    field.MaximumLength = 3;
    field.Accepts = [](const std::string&, char32_t letter) { return letter != U'é'; };
    std::string entered;
    field.Entered.Add(&field, [&](const std::string& text) { entered = text; });
    // Nothing has the focus yet, so these letters are lost.
    Input::Type("lost");
    Step();
    Tap({});
    // The field refuses é without using up a place, takes a, ü and ß, and has no room for x.
    // Letters are counted and not bytes: the three take five bytes in UTF-8, and Backspace removes
    // both bytes of ß at once.
    Input::Type("éaüßx");
    Step();
    EXPECT_EQ(field.Content, "aüß");
    Input::PressKey("Backspace");
    Step();
    EXPECT_EQ(field.Content, "aü");
    Tap({0, 500});
    EXPECT_EQ(entered, "aü");
    EXPECT_FALSE(field.HasFocus());
}

TEST_F(InterfaceTest, ACodeIsTypedOrPastedOverFieldsOfOneLetter)
{
    std::vector<InputField*> fields;
    for (int place = 0; place < 3; ++place)
    {
        fields.push_back(&AddBox<InputField>(_canvas.GetObject(), "Letter", {100.0f * place, 0}, {80, 80}));
        fields.back()->MaximumLength = 1;
    }
    fields[0]->Next = fields[1];
    fields[1]->Next = fields[2];
    fields[1]->Previous = fields[0];
    fields[2]->Previous = fields[1];
    // Whoever moves the focus on by himself still gets each letter once.
    fields[0]->Edited.Add(fields[0], [&](const std::string& text) { text.empty() ? void() : fields[1]->Focus(); });
    const auto read = [&] { return fields[0]->Content + fields[1]->Content + fields[2]->Content; };

    fields[0]->Focus();
    Input::Type("a");
    Step();
    EXPECT_EQ(read(), "a");
    // Back in the first field, x replaces the a that stands there instead of being refused as one
    // too many. The other letters go on into the next fields, and the line break leaves nothing
    // behind.
    fields[0]->Focus();
    Input::Type("xyz\n");
    Step();
    EXPECT_EQ(read(), "xyz");
    for (int press = 0; press < 2; ++press)
    {
        Input::PressKey("Backspace");
        Step();
    }
    EXPECT_EQ(read(), "x");
    // The two Backspaces have emptied the last field and then the middle one, where the focus now
    // is. Tab goes on from there and at the end returns to the first field; with Shift it goes
    // round the other way.
    Input::PressKey("Tab");
    Step();
    EXPECT_TRUE(fields[2]->HasFocus());
    Input::PressKey("Tab");
    Step();
    EXPECT_TRUE(fields[0]->HasFocus());
    Input::PressKey("Shift+Tab");
    Step();
    EXPECT_TRUE(fields[2]->HasFocus());
}

TEST_F(InterfaceTest, ASliderFollowsTheFingerAndATogglesPartsItsState)
{
    Slider& slider = AddBox<Slider>(_canvas.GetObject(), "Slider", {}, {200, 50});
    slider.Maximum = 10;
    Drag({-50, 0}, {50, 0}, 2);
    // The slider reaches from -100 to 100, so 50 is three quarters of the way to 10. A finger
    // beyond the end gives the maximum.
    EXPECT_FLOAT_EQ(slider.Value, 7.5f);
    Drag({0, 0}, {500, 0}, 2);
    EXPECT_EQ(slider.Value, 10);

    Toggle& toggle = AddBox<Toggle>(_canvas.GetObject(), "Toggle", {0, 200}, {100, 50});
    toggle.OnPart = &AddBox(toggle.GetObject(), "On", {}, {10, 10}).GetObject();
    int changes = 0;
    toggle.Changed.Add(&toggle, [&](bool) { ++changes; });
    toggle.SetSilently(false);
    EXPECT_FALSE(toggle.OnPart->IsActive());
    Tap({0, 200});
    // The tap has already switched it on, so setting it again is no change and isn't reported.
    // Neither was the silent one.
    toggle.Set(true);
    EXPECT_TRUE(toggle.OnPart->IsActive());
    EXPECT_EQ(changes, 1);
}

TEST(Texts, NumbersAndPricesReadAsPlayersKnowThem)
{
    EXPECT_EQ(Texts::Number(-1234567), "-1,234,567");
    EXPECT_EQ(Texts::Number(999), "999");
    EXPECT_EQ(Texts::Price(1999.99, "USD"), "$1,999.99");
    EXPECT_EQ(Texts::Price(600, "JPY"), "¥600");
    EXPECT_EQ(Texts::Price(4.5, "CHF"), "CHF 4.50");
    // What is filled in isn't searched again: the name {0} stays as it is. A place without a
    // value, like {1}, is left standing.
    EXPECT_EQ(Texts::Fill("{Name} has {0} of {1}", {{"0", "3"}, {"Name", "{0}"}}), "{0} has 3 of {1}");
}
