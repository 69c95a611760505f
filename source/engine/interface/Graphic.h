#pragma once

#include "engine/drawing/Color.h"
#include "engine/world/Component.h"

// What is drawn on a canvas. Its object needs a Rectangle.
class Graphic : public Component
{
public:
    Color Tint;
    bool StopsClicks = true; // a click on it does not reach what is behind

protected:
    FIELDS(Tint, StopsClicks)
};
