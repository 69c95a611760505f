#pragma once

#include "engine/core/Fields.h"

#include <cstdint>

// The four ways on a board; row 0 is at the bottom.
enum class Directions : std::int32_t
{
    NONE,
    UP,
    DOWN,
    LEFT,
    RIGHT
};
NAMES(Directions, NONE, UP, DOWN, LEFT, RIGHT)
