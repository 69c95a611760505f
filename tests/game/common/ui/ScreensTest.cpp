/*
 * Opens each popup dialog among the templates and each of five menu pages on four window shapes,
 * and looks for buttons that are too small or cut off and texts wider than their room. The window
 * is resized before a screen is made and put back after the test. Each screen gets 60 frames for
 * its animations before it is measured.
 */
#include "PlayerTest.h"

#include "engine/drawing/Screen.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Toggle.h"
#include "engine/interface/Text.h"
#include "game/common/ui/dialogs/BasePopupDialogController.h"
#include "game/common/ui/pages/HorizontalPageSwipingScrollRect.h"

#include <fmt/format.h>

namespace
{
constexpr float LeastTap = 84; // pixels of a phone that is 1080 wide: the width of a thumb's tip

// All screens, on a window of each shape.
class ScreensTest : public PlayerTest, public testing::WithParamInterface<Vector2>
{
protected:
    // Read before the constructor's body changes the size. The size is shared by all tests, so the
    // destructor has to restore it.
    const Vector2 SizeBefore = Screen::GetSize();

    ScreensTest() { Screen::SetSize(GetParam()); }
    ~ScreensTest() override { Screen::SetSize(SizeBefore); }

    static std::string PathOf(const Object& object)
    {
        return (object.GetParent() ? PathOf(*object.GetParent()) + "/" : "") + object.Name;
    }
    static void ExpectUsable(const Control& control)
    {
        const Vector2 screen = Screen::GetSize();
        // The tighter side decides. A window of 1536 by 2048 gives min(1.42, 1.07), so about 90
        // pixels; one of 540 by 960 gives 42.
        const float least = LeastTap * std::min(screen.X / 1080, screen.Y / 1920);
        const Box box = control.GetObject().GetRectangle()->GetWorldBox();
        if (box.Size == Vector2{}) // its animation has not let it appear yet
            return;
        EXPECT_GE(std::min(box.Size.X, box.Size.Y), least) << PathOf(control.GetObject()) << " is too small to tap";
        // World boxes are measured from the middle of the screen; half a screen more makes them
        // start at its corner. A pixel over the edge is forgiven.
        const Vector2 low = box.Min + screen * 0.5f;
        const Vector2 high = low + box.Size;
        const auto* list = control.GetObject().GetInParents<ScrollView>(); // brings the rest into sight
        // A vertical list excuses only the height; sideways the control must fit all the same.
        const bool isInHeight = (list && list->IsVertical) || (low.Y > -1 && high.Y < screen.Y + 1);
        EXPECT_TRUE(low.X > -1 && high.X < screen.X + 1 && isInHeight) << PathOf(control.GetObject()) << " is cut off";
    }
    static void ExpectReadable(const Text& text)
    {
        // Texts with a minimum size are passed over.
        if (text.MinimumSize > 0 || text.Content.empty())
            return;
        const Vector2 room = text.GetObject().GetRectangle()->GetSize();
        // A wrapping text is measured within its room, any other on a line without limit. Only the
        // width is judged.
        const Vector2 needed = text.Measure(text.Wraps ? room.X : 0);
        EXPECT_LE(needed.X, room.X + 2) << PathOf(text.GetObject()) << ": " << text.Content;
    }
    static void ExpectFits(const Object& screen)
    {
        for (const Control* control : screen.GetAllInChildren<Control>())
            if ((dynamic_cast<const Button*>(control) || dynamic_cast<const Toggle*>(control)) &&
                Canvas::IsShownAt(control->GetObject()))
                ExpectUsable(*control);
        for (const Text* text : screen.GetAllInChildren<Text>())
            ExpectReadable(*text);
    }
};
}

TEST_P(ScreensTest, EveryDialogFitsAndCanBeTapped)
{
    int count = 0;
    for (const std::string& file : Assets::List("templates", ".json"))
    {
        const std::string name = file.substr(10, file.size() - 15); // without "templates/" and ".json"
        if (name == "ui/popup" || !Template::Find(name)->GetRoot().Get<Common::BasePopupDialogController>())
            continue;
        // A Ref rather than a reference, because the dialog may destroy itself during the 60
        // frames and has to be asked whether it is still there.
        const Ref<Common::BasePopupDialogController> dialog(&Make<Common::BasePopupDialogController>(name));
        dialog->OpenDialog();
        Step(60);
        if (!dialog)
            continue; // it had nothing to tell
        ExpectFits(dialog->GetObject());
        dialog->DestroyDialog();
        Step();
        ++count;
    }
    // Without this the test would pass even if no dialog were found.
    EXPECT_GT(count, 10);
}

TEST_P(ScreensTest, EveryPageOfTheMenuFitsAndCanBeTapped)
{
    for (int page = 0; page < 5; ++page)
    {
        // The scene is loaded anew for each page, so nothing is left of the page before.
        World::LoadScene("MainMenuScene", SceneMode::Single);
        Step(2);
        World::First<Common::HorizontalPageSwipingScrollRect>()->GoToPageImmediate(page, false);
        Step(60);
        ExpectFits(*World::Find("Menu"));
    }
}

// Test names may hold only letters, digits and underscores, so the sizes are written without
// decimals, as in 1080x2400.
INSTANTIATE_TEST_SUITE_P(Windows, ScreensTest,
                         testing::Values(Vector2{1080, 1920}, Vector2{1080, 2400}, Vector2{1536, 2048},
                                         Vector2{540, 960}),
                         [](const auto& size) { return fmt::format("{:.0f}x{:.0f}", size.param.X, size.param.Y); });
