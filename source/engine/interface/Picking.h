#pragma once

#include "engine/world/Object.h"

class Control;

// What a finger would meet on the canvases. It follows the order of drawing.
class Picking
{
public:
    // All that stands in a click's way at a point of the screen, topmost first.
    static std::vector<Object*> At(Vector2 screenPoint);
    // The control that a press there begins on; none when something else is in front.
    static Control* ControlAt(Vector2 screenPoint);

    // Where a finger would tap an interface object, in screen pixels.
    static Vector2 CenterOf(const Object& object);
    // What a tap at its centre would meet instead of it; none when it is free.
    static Object* FindCover(const Object& object);
    // Visible to the player: active, on an enabled canvas, not wholly transparent, on the screen. It may be covered.
    static bool IsShown(const Object& object);
};
