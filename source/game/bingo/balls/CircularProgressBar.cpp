/*
 * Turns the dark halves so that the given fraction of the ring is bare.
 */
#include "CircularProgressBar.h"

#include <algorithm>

REGISTER_COMPONENT(Bingo::CircularProgressBar)

namespace Bingo
{
void CircularProgressBar::SetFractionDone(float fraction)
{
    fraction = std::clamp(fraction, 0.0f, 1.0f);
    const bool isFirstHalf = fraction < 0.5f;
    _rightImage->SetActive(isFirstHalf);
    // At 0.25 the right half has turned 90 degrees; at 0.75 it is off, and the left one has turned
    // 90.
    if (isFirstHalf)
        _rightImage->SetLocalRotation(-360 * fraction);
    _leftImage->SetLocalRotation(isFirstHalf ? 0 : -360 * (fraction - 0.5f));
}
}
