#pragma once

#include "engine/drawing/Repainter.h"
#include "engine/drawing/Screen.h"

// A window of 1080 x 1920 without a graphics card, after its first picture.
class PaintedWindow
{
public:
    PaintedWindow()
    {
        Screen::SetSize(Size);
        Paint();
    }

    void Paint()
    {
        Drawing drawing(Size);
        drawing.AddWorld();
        _changes.Paint(drawing.GetShapes(), _pixels.Edit(), _pixels.GetWidth(), _pixels.GetHeight());
    }

private:
    static constexpr Vector2 Size{1080, 1920};
    Texture _pixels{1080, 1920};
    Repainter _changes;
};
