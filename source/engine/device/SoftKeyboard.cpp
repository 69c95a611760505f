/*
 * Holds the keyboard's height in pixels, which a reset returns to zero.
 */
#include "SoftKeyboard.h"

#include "engine/world/Phases.h"

namespace
{
float height = 0;
AT_START(Phases::AddReset([] { height = 0; }));
}

float SoftKeyboard::GetHeight()
{
    return height;
}

void SoftKeyboard::SetHeight(float pixels)
{
    height = pixels;
}
