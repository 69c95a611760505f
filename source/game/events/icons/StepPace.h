#pragma once

#include <algorithm>

namespace Common
{
// Seconds for each step that an icon fills. Who has won much sees it go faster, so that nobody waits long for Play.
inline float GetStepTime(float usual, int steps)
{
    constexpr float Longest = 1.8f; // for all of them
    return std::min(usual, Longest / static_cast<float>(std::max(steps, 1)));
}
}
