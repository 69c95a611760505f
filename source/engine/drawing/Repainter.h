#pragma once

#include "Painter.h"

// Paints one frame after another into the same pixels, and only what changed: the picture is divided into tiles, and one
// on which other shapes are seen than before is painted again. The result is the same to the last pixel.
class Repainter
{
public:
    // What was painted, so that only this needs to be shown. It stays valid until the next call.
    const std::vector<Painter::Part>& Paint(const std::vector<Shape>& shapes, std::uint32_t* target, int width,
                                            int height, std::uint32_t ground = 0xFF000000);
    void Forget() { _before.clear(); } // the pixels are lost, or somebody else's

private:
    using Print = std::uint64_t;
    struct Tile
    {
        Print Shapes;  // stands for all that are seen on it, in their order
        int First = 0; // of these
    };

    const std::uint32_t* _target = nullptr;
    int _width = 0;
    int _height = 0;
    int _columns = 0;
    std::vector<Tile> _before;
    std::vector<Tile> _now;
    std::vector<Painter::Part> _changed;

    void Mark(const Shape& shape, int index);
    void CollectChanged();
};
