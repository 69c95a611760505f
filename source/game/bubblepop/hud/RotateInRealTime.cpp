/*
 * Sets the angle from the clock instead of adding to it: 90 degrees a second after 5 seconds gives
 * 450, which wraps to 90.
 */
#include "RotateInRealTime.h"

#include "engine/world/Clock.h"

#include <cmath>

REGISTER_COMPONENT(BubblePop::RotateInRealTime)

namespace BubblePop
{
void RotateInRealTime::Update()
{
    GetObject().SetRotation(static_cast<float>(std::fmod(Clock::GetTime() * ROTATE_SPEED, 360)));
}
}
