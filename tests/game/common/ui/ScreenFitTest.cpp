/*
 * Checks the components that fit panels and the camera to the screen and lift a panel above the
 * keyboard. Their private references are set through the reflected fields while the object is
 * inactive, so that they are in place when the component starts.
 */
#include "WorldTest.h"

#include "engine/core/Json.h"
#include "engine/device/SoftKeyboard.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Canvas.h"
#include "game/common/ui/screen/CameraFit.h"
#include "game/common/ui/screen/MoveForKeyboard.h"
#include "game/common/ui/screen/PanelFit.h"

class ScreenFitTest : public WorldTest
{
protected:
    Object& _canvas = Object::Create("Canvas");

    ScreenFitTest() { _canvas.Add<Canvas>(); }

    Rectangle& AddPanel(Object& parent, Vector2 size, Vector2 position = {})
    {
        auto& panel = Object::Create("Panel", &parent).Add<Rectangle>();
        panel.SetSize(size);
        panel.SetAnchoredPosition(position);
        return panel;
    }
    template <class T>
    static auto& FieldOf(T& component, const char* name)
    {
        // The cast is unchecked: the name must be that of a reflected field which really is a
        // Ref<Rectangle>.
        return *static_cast<Ref<Rectangle>*>(FieldsOf<T>().Find(name)->In(&component));
    }
};

TEST_F(ScreenFitTest, ASmallPanelCoversTheScreenAndALargeOneStays)
{
    // On a canvas of 1080 by 1920 the first panel needs 1080 / 541 = 1.996 and the second 1920 /
    // 961 = 1.998. Both get a whole 2, and a panel that is large enough is not shrunk.
    const std::pair<Vector2, float> cases[] = {{{541, 1921}, 2}, {{1081, 961}, 2}, {{3000, 3000}, 1}};
    for (const auto& [size, scale] : cases)
    {
        Rectangle& panel = AddPanel(_canvas, size);
        panel.GetObject().Add<Common::ScaleUpToFillRect>();
        Step();
        EXPECT_FLOAT_EQ(panel.GetObject().GetLocalScale().X, scale) << size.X;
    }
}

TEST_F(ScreenFitTest, AHiddenFieldLiftsItsPanelWhileTheKeyboardIsThere)
{
    Rectangle& panel = AddPanel(_canvas, {1080, 1920}, {0, 30});
    Rectangle& field = AddPanel(panel.GetObject(), {400, 100}, {0, -700});
    Object& mover = Object::Create("Mover", &_canvas);
    mover.SetActive(false);
    auto& move = mover.Add<Common::MoveUIForKeyboard>();
    FieldOf(move, "_rectToMove") = &panel;
    FieldOf(move, "_rectToCheck") = &field;
    mover.SetActive(true);

    // Keyboard height, place of the field, expected height of the panel. The field's middle is at
    // 30 - 700 = -670, below the keyboard's top at -960 + 600 = -360, so the panel goes to 600.
    // Without a keyboard it returns to 30, and a field at 400 is not hidden.
    const std::tuple<float, float, float> cases[] = {{600, -700, 600}, {0, -700, 30}, {600, 400, 30}};
    for (const auto& [keyboard, place, height] : cases)
    {
        field.SetAnchoredPosition({0, place});
        SoftKeyboard::SetHeight(keyboard);
        Step(2);
        EXPECT_FLOAT_EQ(panel.GetAnchoredPosition().Y, height) << keyboard << " " << place;
    }
}

TEST_F(ScreenFitTest, TheCameraShowsTheSameWidthEverywhere)
{
    Object& eye = Object::Create("Eye");
    auto& camera = eye.Add<Camera>();
    Object& fit = Object::Create("Fit");
    fit.SetActive(false);
    auto& adjust = fit.Add<Common::AdjustCameraToScreen>();
    *static_cast<Ref<Camera>*>(FieldsOf<Common::AdjustCameraToScreen>().Find("_camera")->In(&adjust)) = &camera;
    fit.SetActive(true);
    // No frame is stepped: the width must be right as soon as the object is active.
    EXPECT_NEAR(camera.GetView().Size.X, 10, 1e-4f);
}
