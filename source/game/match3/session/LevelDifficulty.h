/*
 * Grades a level and gives each grade a printable name for logs.
 */
#pragma once

#include "engine/core/Fields.h"

#include <cstdint>

namespace Match3
{
// Level files hold the number.
enum class LevelDifficulty : std::int32_t
{
    // Add new grades at the end, since inserting one would renumber those after it.
    NONE,
    EASY,
    MEDIUM,
    DIFFICULT,
    BONUS
};
NAMES(LevelDifficulty, NONE, EASY, MEDIUM, DIFFICULT, BONUS)
}
