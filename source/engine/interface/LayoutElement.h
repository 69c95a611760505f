#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

// What a layout group asks of a child.
class LayoutElement : public Component
{
public:
    Vector2 Preferred{-1, -1}; // below 0: its own size
    Vector2 Flexible{0, 0};
    bool IsIgnored = false;

private:
    FIELDS(Preferred, Flexible, IsIgnored)
};
