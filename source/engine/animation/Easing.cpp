/*
 * Turns progress t into eased progress; every curve starts at 0 and arrives at 1. Find looks a
 * curve up by its exact name and hands back a plain function pointer, so a caller must test for
 * null before calling it. Apart from Elastic, no curve clamps t.
 */
#include "Easing.h"

#include <array>
#include <cmath>
#include <numbers>
#include <utility>

namespace Easing
{
float Smooth(float t)
{
    return t * t * (3 - 2 * t);
}

float In(float t)
{
    return t * t * t;
}

float Out(float t)
{
    return 1 - In(1 - t);
}

float Back(float t)
{
    constexpr float overshoot = 1.70158f; // a tenth of the way
    const float left = t - 1;
    return 1 + left * left * ((overshoot + 1) * left + overshoot);
}

float Bounce(float t)
{
    // Four parabolas, each touching 1, with their lowest points at these times.
    constexpr float gravity = 7.5625f;
    constexpr std::array<std::pair<float, float>, 4> hops{
        {{1 / 2.75f, 0}, {2 / 2.75f, 1.5f / 2.75f}, {2.5f / 2.75f, 2.25f / 2.75f}, {2, 2.625f / 2.75f}}};
    constexpr std::array<float, 4> heights{0, 0.75f, 0.9375f, 0.984375f};
    std::size_t hop = 0;
    // The limit of 2 ends the search for any t below it. At t = 0.5 hop 1 is taken: way is about
    // -0.045, which gives 0.016 + 0.75 = 0.766.
    while (t >= hops[hop].first)
        ++hop;
    const float way = t - hops[hop].second;
    return gravity * way * way + heights[hop];
}

float Elastic(float t)
{
    // At t = 1 the formula would give about 1.0005, so the ends are returned outright.
    if (t <= 0 || t >= 1)
        return t <= 0 ? 0.0f : 1.0f;
    return std::exp2(-10 * t) * std::sin((t * 10 - 0.75f) * 2 * std::numbers::pi_v<float> / 3) + 1;
}

Curve Find(std::string_view name)
{
    constexpr std::array<std::pair<std::string_view, Curve>, 8> curves{
        {{"linear", [](float t) { return t; }},
         {"smooth", &Smooth},
         {"in", &In},
         {"out", &Out},
         {"back", &Back},
         {"bounce", &Bounce},
         {"elastic", &Elastic},
         {"step", [](float t) { return std::floor(t); }}}};
    for (const auto& [known, curve] : curves)
        if (known == name)
            return curve;
    return nullptr;
}
}
