/*
 * Sets the size and the vertical position of each camera so that the wanted units fit into the
 * free part of the screen.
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
    const Vector2 room = _boardRect.Size;
    const bool isWidthTighter = _minBoardWidth / (room.X * screen.X) > _minBoardHeight / (room.Y * screen.Y);
    // Height of the whole view in units. With 10 by 10 units, the full screen free and 1080 by
    // 1920 pixels, width is tighter: 10 * 1920 / 1080 gives 17.8.
    const float height = isWidthTighter ? _minBoardWidth * screen.Y / screen.X / room.X : _minBoardHeight / room.Y;
    camera.Size = height * 0.5f;

    // The world's origin is in the middle of the free part.
    const float x = camera.GetObject().GetPosition().X;
    // A centre at 0.6 and a height of 20 put the camera at -2.
    camera.GetObject().SetPosition({x, -height * (_boardRect.Center().Y - 0.5f)});
}

void CameraAdjust::Update()
{
    if (std::exchange(_run, false))
        Run();
}

Vector2 CameraAdjust::GetScreenDimensions() const
{
    const Vector2 screen = Screen::GetSize();
    const float height = 2 * _cameras.front()->Size;
    return {height * screen.X / screen.Y, height};
}
}
