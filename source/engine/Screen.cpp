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
    return {{0, 0}, size};
}

void Screen::SetSize(Vector2 pixels)
{
    size = pixels;
}
