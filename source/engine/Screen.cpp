/*
 * Keeps one screen size for the whole program, 1080 by 1920 until SetSize replaces it.
 */
#include "Screen.h"

namespace
{
Vector2 size{1080, 1920};
}

Vector2 Screen::GetSize()
{
    return size;
}

Box Screen::GetSafeArea()
{
<<<<<<< HEAD
    return {{0, 0}, size};
=======
    return {{}, size}; // a window has no notch
>>>>>>> 28ce986 (Draw pictures, text and particles into one sorted list of shapes, and paint it without a graphics card)
}

void Screen::SetSize(Vector2 pixels)
{
    size = pixels;
}
