#pragma once

#include "Painter.h"

// Paints one frame after another into the same pixels, and only what changed: the picture is divided into tiles, and one
// on which other shapes lie than before is painted again. The result is the same to the last pixel.
class Repainter
{
public:
    // What was painted, so that only this needs to be shown. It stays valid until the next call.
    const std::vector<PixelBox>& Paint(const std::vector<Shape>& shapes, std::uint32_t* target, int width, int height,
                                       std::uint32_t ground = 0xFF000000);
    void Forget() { _before.clear(); } // the pixels are lost, or somebody else's

private:
    // Stands for all that lies on a tile, in its order.
    using Print = std::uint64_t;

    const std::uint32_t* _target = nullptr;
    int _width = 0;
    int _height = 0;
    int _columns = 0;
    std::vector<Print> _before;
    std::vector<Print> _now;
    std::vector<PixelBox> _changed;

    void Mark(const Shape& shape);
    void CollectChanged();
};
