/*
 * Names a stat once, so that its users share one spelling.
 */
#pragma once

namespace BubblePop
{
struct StatDescriptions
{
    static constexpr const char* BUBBLEPOP_LEVELS_COMPLETED = "BUBBLEPOP_LEVELS_COMPLETED";
};
}
