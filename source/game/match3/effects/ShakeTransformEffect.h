#pragma once

#include "engine/Component.h"

namespace Match3
{
// Shakes the board for a moment.
class ShakeTransformEffect : public Component
{
public:
    void Begin() {}
};
}
