#pragma once

#include <string>

namespace Common
{
// How far a movement has come after a share of its time, both from 0 to 1. Curves are named as in animators.
float EaseBy(const std::string& curve, float share);
}
