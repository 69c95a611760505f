#pragma once

#include "engine/core/Fields.h"

namespace Match3
{
// What the player throws in from beside the board. The value is also the number under which the inventory counts it.
enum class ConsumableType : std::int32_t
{
    NONE,
    HAMMER,
    SWEEP_HORIZONTAL,
    SWEEP_VERTICAL,
    SHUFFLE
};
NAMES(ConsumableType, NONE, HAMMER, SWEEP_HORIZONTAL, SWEEP_VERTICAL, SHUFFLE)
}
