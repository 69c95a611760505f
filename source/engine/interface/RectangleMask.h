#pragma once

#include "engine/world/Component.h"

// Clips everything below it to its rectangle.
class RectangleMask : public Component
{
public:
    void BeginDrawing(Drawing& drawing) const override;

private:
    FIELDS()
};
