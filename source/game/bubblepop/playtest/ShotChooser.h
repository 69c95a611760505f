#pragma once

#include "engine/core/Vector.h"
#include "game/common/modes/PuzzleMode.h"

#include <optional>

namespace BubblePop
{
struct Shot
{
    Vector2 Target;     // where to point, in the world
    bool Swaps = false; // the waiting bubble is the better one
    float Value = 0;
};

// How someone plays who aims well, but looks only one shot ahead.
class ShotChooser
{
public:
    static std::optional<Shot> Choose(CoreKit::Skill skill);
};
}
