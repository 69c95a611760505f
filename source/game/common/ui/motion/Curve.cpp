/*
 * Looks up a curve by name; an unknown one moves evenly, and overshoot is cut off.
 */
#include "Curve.h"

#include "engine/animation/Easing.h"

#include <algorithm>

namespace Common
{
float EaseBy(const std::string& curve, float share)
{
    const float time = std::clamp(share, 0.0f, 1.0f);
    const Easing::Curve ease = Easing::Find(curve);
    return std::clamp(ease ? ease(time) : time, 0.0f, 1.0f);
}
}
