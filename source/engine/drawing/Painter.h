#pragma once

#include "Brush.h"
#include "Texture.h"

// Paints shapes without a graphics card: for pictures of the playtester, and for windows on plain machines. All cores
// share the work, each on its own parts, so that the result never depends on their number.
class Painter
{
public:
    struct Part : PixelBox
    {
        int First = 0; // the shape that hides all before it
    };

    static void Paint(const std::vector<Shape>& shapes, Texture& target, std::uint32_t ground = 0xFF000000);
    static void Paint(const std::vector<Shape>& shapes, std::uint32_t* target, int width, int height,
                      std::uint32_t ground = 0xFF000000);
    // Only some parts, which don't overlap.
    static void Paint(const std::vector<Shape>& shapes, std::uint32_t* target, int width,
                      const std::vector<Part>& parts, std::uint32_t ground);
    // The world as a player would see it now.
    static Texture Shoot(int width, int height);
};
