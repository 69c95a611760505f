/*
 * Derives a camera's size from the screen's shape in two ways: one class scales the size that the
 * camera has, the other sets it from a wanted width.
 */
#include "CameraFit.h"

#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"

REGISTER_COMPONENT(CameraOrthographicSizeAdjuster)
REGISTER_COMPONENT(Common::AdjustCameraToScreen)

void CameraOrthographicSizeAdjuster::OnCreated()
{
    const Vector2 screen = Screen::GetSize();
    const float reference = _referenceResolution.X / _referenceResolution.Y;
    // For a reference of 1080 by 1920, a screen of 1200 by 1600 gives 0.5625 * 1600 / 1200 = 0.75;
    // narrower screens than the reference keep the factor 1.
    _mainCamera->Size *= std::min(1.0f, reference * screen.Y / screen.X);
}

void Common::AdjustCameraToScreen::Run()
{
    const Vector2 screen = Screen::GetSize();
    // This is half the visible height: a width of 10 on a screen of 1000 by 2000 gives 10, with
    // the edges at 10 and -10.
    const float size = _desiredWidth * screen.Y / screen.X / 2;
    _camera->Size = size;
    if (_top)
        _top->SetLocalPosition({0, size});
    if (_middle)
        _middle->SetLocalPosition({});
    if (_bottom)
        _bottom->SetLocalPosition({0, -size});
}
