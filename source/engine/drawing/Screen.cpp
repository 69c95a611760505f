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
    return {{}, size}; // a window has no notch
}

void Screen::SetSize(Vector2 pixels)
{
    size = pixels;
}
