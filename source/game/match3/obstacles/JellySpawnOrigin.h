#pragma once

#include "engine/core/Fields.h"

namespace Match3
{
// The side from which a new jelly grows, or what brought it.
enum class JellySpawnOrigin
{
    NONE,
    UP,
    DOWN,
    LEFT,
    RIGHT,
    BOMB,
    HELICOPTER,
    DISCO
};
NAMES(JellySpawnOrigin, NONE, UP, DOWN, LEFT, RIGHT, BOMB, HELICOPTER, DISCO)
}
