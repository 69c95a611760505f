#pragma once

namespace BubblePop
{
struct StatDescriptions
{
    static constexpr const char* BUBBLEPOP_LEVELS_COMPLETED = "BUBBLEPOP_LEVELS_COMPLETED";
    static constexpr int NUM_TYPES_OF_BOOSTS = 3;
};
}
