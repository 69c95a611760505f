/*
 * Colours as four floats, multiplied part by part to tint and blended in a straight line. Nothing
 * here clamps the parts themselves.
 */
#pragma once

#include "engine/core/Fields.h"

#include <algorithm>

// Parts from 0 to 1; content writes [1, 0.5, 0] or [1, 0.5, 0, 0.8].
struct Color
{
    float R = 1;
    float G = 1;
    float B = 1;
    float A = 1;

    Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }
    Color operator*(const Color& other) const { return {R * other.R, G * other.G, B * other.B, A * other.A}; }
    bool operator==(const Color&) const = default;

    FIELDS_AS_LIST(R, G, B, A)
};

inline Color Lerp(const Color& from, const Color& to, float t)
{
    // Beyond the ends the blend stops: t = 1.5 counts as 1.
    t = std::clamp(t, 0.0f, 1.0f);
    return {from.R + (to.R - from.R) * t, from.G + (to.G - from.G) * t, from.B + (to.B - from.B) * t,
            from.A + (to.A - from.A) * t};
}
