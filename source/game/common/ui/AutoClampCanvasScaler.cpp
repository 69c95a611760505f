/*
 * Sets the canvas's reference size anew whenever the screen's size changes. Handle runs at
 * creation, on enabling and on each update, and does nothing while _prevScreenSize matches;
 * OnDisabled empties that, so that enabling sets the size again.
 */
#include "AutoClampCanvasScaler.h"

#include "engine/drawing/Screen.h"
#include "engine/interface/Canvas.h"

#include <utility>

REGISTER_COMPONENT(Common::AutoClampCanvasScaler)

namespace Common
{
float AutoClampCanvasScaler::ScaleFor(Vector2 screen, Vector2 target, Vector2 most)
{
    const float aspect = screen.X / screen.Y;
    if (aspect <= target.X / most.Y)
        return screen.Y / most.Y;
    if (aspect >= most.X / target.Y)
        return screen.X / most.X;
    // With the default sizes, a screen of 1000 x 2000 has the aspect 0.5, between 1334 / 2892 =
    // 0.461 and 1334 / 2320 = 0.575: the width sets the scale, and the reference becomes 1334 x
    // 2668.
    if (aspect < target.X / target.Y)
        return screen.X / target.X;
    return screen.Y / target.Y;
}

void AutoClampCanvasScaler::OnCreated()
{
    _canvas = Get<Canvas>();
    Handle();
}

void AutoClampCanvasScaler::OnEnabled()
{
    Handle();
}

void AutoClampCanvasScaler::OnDisabled()
{
    if (!_canvas || _prevScreenSize == Vector2{})
        return;
    _canvas->Reference = std::exchange(_prevScreenSize, {});
    _canvas->FitToScreen();
}

void AutoClampCanvasScaler::Update()
{
    Handle();
}

void AutoClampCanvasScaler::Handle()
{
    const Object* parent = GetObject().GetParent();
    const bool isNested = parent && Canvas::Of(*parent);
    const Vector2 screen = Screen::GetSize();
    if (!_canvas || isNested || screen == _prevScreenSize)
        return;
    _prevScreenSize = screen;
    _canvas->Reference = screen / ScaleFor(screen, _targetReferenceResolution, _maxReferenceResolution);
    _canvas->FitToScreen();
}
}
