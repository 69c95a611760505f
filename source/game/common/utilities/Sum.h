#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace Common
{
// It stops at the largest and smallest number: what a player owns never turns into a debt.
constexpr int Sum(int a, int b)
{
    return static_cast<int>(std::clamp<std::int64_t>(std::int64_t{a} + b, std::numeric_limits<int>::min(),
                                                     std::numeric_limits<int>::max()));
}
}
