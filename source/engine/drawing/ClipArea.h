#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"

// An upright box in the plane that others are clipped by.
class ClipArea : public Component
{
public:
    Vector2 Size{1, 1};
    Vector2 Offset;
    Box GetWorldBox() const;

private:
    FIELDS(Size, Offset)
};
