/*
 * Checks the curve, the bending of text, links, line breaks, grey button texts and copying. What
 * can't be asked from a component is seen from outside: the bend by looking for lit pixels in a
 * picture of the screen, the line breaks by probing where a link answers.
 */
#include "WorldTest.h"

#include "engine/device/Clipboard.h"
#include "engine/drawing/Painter.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "game/common/ui/text/TextButtons.h"
#include "game/common/ui/text/WarpText.h"

using namespace Common;

class TextWidgetsTest : public WorldTest
{
protected:
    Object& _canvas = Object::Create("Canvas");

    TextWidgetsTest() { _canvas.Add<Canvas>(); }

    Text& AddText(const std::string& content)
    {
        Object& object = Object::Create("Text", &_canvas);
        object.Add<Rectangle>().SetSize({600, 200});
        auto& text = object.Add<Text>();
        text.Content = content;
        return text;
    }
    // The highest row on which something is drawn in a part of the screen.
    static int TopOf(int fromX, int toX)
    {
        // Row 0 is the top, so a smaller result is higher. toX itself is not looked at, and -1
        // means that nothing was found.
        const Texture picture = Painter::Shoot(1080, 1920);
        for (int y = 0; y < 1920; ++y)
            for (int x = fromX; x < toX; ++x)
                if ((picture.GetPixels()[y * 1080 + x] & 0xFF) > 128)
                    return y;
        return -1;
    }
};

TEST_F(TextWidgetsTest, TheCurveRunsThroughItsKeysWithTheirSlopes)
{
    // A key is its time, its value and the slopes before and after it. Outside the keys the end
    // values hold, so -1 and 2 both give 0.
    const AnimationCurve curve{{{0, 0, 0, 0}, {0.5f, 2, 0, 0}, {1, 0, 0, 0}}};
    const std::pair<float, float> cases[] = {{-1, 0}, {0, 0}, {0.25f, 1}, {0.5f, 2}, {0.75f, 1}, {1, 0}, {2, 0}};
    for (const auto& [time, value] : cases)
        EXPECT_NEAR(curve.Evaluate(time), value, 1e-5f) << time;
    // A slope of 3 at both ends makes a straight line: 0.2 * 3 = 0.6. With flat ends it would be
    // about 0.31.
    const AnimationCurve straight{{{0, 0, 3, 3}, {1, 3, 3, 3}}};
    EXPECT_NEAR(straight.Evaluate(0.2f), 0.6f, 1e-5f);
}

TEST_F(TextWidgetsTest, ABentTextIsHigherInItsMiddle)
{
    Text& text = AddText("mmmmmmmmm");
    const int flat = TopOf(500, 580);
    auto& warp = text.GetObject().Add<WarpText>();
    warp.CurveScale = 20;
    const int middle = TopOf(500, 580);
    // The middle rises by twice the CurveScale, 2 * 20 = 40, give or take the rounding to pixels.
    EXPECT_NEAR(flat - middle, 40, 4);
    EXPECT_GT(TopOf(0, 420), middle + 20);
    // The letters must go back to exactly where they were, not just near it.
    warp.SetEnabled(false);
    warp.Destroy();
    Step();
    EXPECT_EQ(TopOf(500, 580), flat);
}

TEST_F(TextWidgetsTest, EachLinkIsFoundWhereItsLettersStand)
{
    const Text& text = AddText("<link>Left</link> and <link>right</link>");
    const float half = text.Measure().X / 2;
    // Places are counted from the middle of the text, links from 0 in the order they are written.
    // The 0 falls on "and", and half + 40 lies beyond the last letter.
    const std::pair<float, int> cases[] = {{-half + 10, 0}, {0, -1}, {half - 10, 1}, {half + 40, -1}};
    for (const auto& [x, link] : cases)
        EXPECT_EQ(text.FindLinkAt({x, 0}), link) << x;
    // Still inside the rectangle, which reaches up to 100, but above the letters.
    EXPECT_EQ(text.FindLinkAt({-half + 10, 90}), -1);
}

TEST_F(TextWidgetsTest, NoWordStandsAloneInTheLastLine)
{
    // Nine tenths of the full width leaves no room for the last word. Only that word is a link, so
    // FindLinkAt tells where it went: right of the middle of the second line, with another word
    // before it.
    Text& text = AddText("wwww wwww wwww <link>w</link>");
    text.GetObject().GetRectangle()->SetSize({text.Measure().X * 0.9f, 300});
    const float line = text.Measure().Y;
    EXPECT_EQ(text.FindLinkAt({0, -line / 2}), -1); // its middle, where it would stand alone
    float x = 0;
    while (x < 540 && text.FindLinkAt({x, -line / 2}) < 0)
        ++x;
    EXPECT_LT(x, 540);
}

TEST_F(TextWidgetsTest, WordsAreGreyWhileTheirButtonRests)
{
    Text& text = AddText("Play");
    text.Outline = {0, 0.5f, 0, 1};
    auto& button = text.GetObject().Add<Button>();
    auto& gray = text.GetObject().Add<GrayscaleButtonTextOnDisable>();
    // The cast relies on _buttonTexts being a vector of Ref<Text>.
    static_cast<std::vector<Ref<Text>>*>(FieldsOf<GrayscaleButtonTextOnDisable>().Find("_buttonTexts")->In(&gray))
        ->emplace_back(&text);
    button.IsInteractable = false;
    Step(3);
    EXPECT_NE(text.Outline, (Color{0, 0.5f, 0, 1}));
    button.IsInteractable = true;
    Step(3);
    EXPECT_EQ(text.Outline, (Color{0, 0.5f, 0, 1}));
}

TEST_F(TextWidgetsTest, AnEmptyTextLeavesTheClipboardAlone)
{
    Text& text = AddText("Ann#1234");
    auto& copy = text.GetObject().Add<CopyTextButton>();
    *static_cast<Ref<Text>*>(FieldsOf<CopyTextButton>().Find("_textToCopy")->In(&copy)) = &text;
    copy.OnPress_CopyTextToClipboard();
    // The first copy fills the clipboard, so an empty one that went through would be noticed.
    text.Content = "";
    copy.OnPress_CopyTextToClipboard();
    EXPECT_EQ(Clipboard::Get(), "Ann#1234");
}
