#pragma once

#include <string_view>

// Ways from 0 to 1, as content names them.
namespace Easing
{
using Curve = float (*)(float);

Curve Find(std::string_view name); // none for an unknown one

float Smooth(float t);
float In(float t);
float Out(float t);
float Back(float t); // goes a little too far and returns
float Bounce(float t);
float Elastic(float t);
}
