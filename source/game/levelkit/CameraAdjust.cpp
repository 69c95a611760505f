/*
 * Zooms and shifts cameras so that a minimum stretch of the world fits into the free part of the
 * screen. Update refits when the flag asks for it, and GetFreePart supplies the gap between the
 * bars both for the fit and for the visible height.
 */
#include "CameraAdjust.h"

#include "engine/drawing/Screen.h"

REGISTER_COMPONENT(Bingo::CameraAdjust)

namespace Bingo
{
void CameraAdjust::Run()
{
    for (const Ref<Camera>& camera : _cameras)
        if (camera)
            Run(*camera);
}

void CameraAdjust::Run(Camera& camera) const
{
    const Vector2 screen = Screen::GetSize();
    const Box free = GetFreePart();
    const Vector2 room = free.Size;
    const bool isWidthTighter = _minBoardWidth / (room.X * screen.X) > _minBoardHeight / (room.Y * screen.Y);
    // Height of the whole screen in units: 10 by 10 units on a fully free screen of 1000 by 2000
    // give 20, so Size becomes 10.
    const float height = isWidthTighter ? _minBoardWidth * screen.Y / screen.X / room.X : _minBoardHeight / room.Y;
    camera.Size = height * 0.5f;

    const float x = camera.GetObject().GetPosition().X;
    // With the free part centred at 0.4 and a height of 20 the camera moves up by 2, which puts
    // _middle at that centre.
    camera.GetObject().SetPosition({x, _middle - height * (free.Center().Y - 0.5f)});
}

// In a wide window the bars take a greater share.
Box CameraAdjust::GetFreePart() const
{
    if (!_canvas)
        return _boardRect;
    // Turns canvas units into shares of the screen height: at scale 2 on 2000 pixels a bar of 100
    // takes 0.1.
    const float unit = _canvas->GetScale() / Screen::GetSize().Y;
    const float below = _barBelow * unit;
    return {{_boardRect.Min.X, below}, {_boardRect.Size.X, 1 - _barAbove * unit - below}};
}

void CameraAdjust::Update()
{
    if (std::exchange(_run, false))
        Run();
}

float CameraAdjust::GetVisibleHeight() const
{
    return GetScreenDimensions().Y * GetFreePart().Size.Y;
}

Vector2 CameraAdjust::GetScreenDimensions() const
{
    const Vector2 screen = Screen::GetSize();
    const float height = 2 * _cameras.front()->Size;
    return {height * screen.X / screen.Y, height};
}
}
