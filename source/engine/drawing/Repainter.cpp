#include "Repainter.h"

#include <bit>

namespace
{
constexpr int TileSize = 32;

std::uint64_t Mix(std::uint64_t print, std::uint64_t value)
{
    const std::uint64_t mixed = (print ^ value) * 0x9E3779B97F4A7C15;
    return mixed ^ mixed >> 32;
}

std::uint64_t Mix(std::uint64_t print, float first, float second)
{
    return Mix(print, std::uint64_t(std::bit_cast<std::uint32_t>(first)) << 32 | std::bit_cast<std::uint32_t>(second));
}

}

const std::vector<PixelBox>& Repainter::Paint(const std::vector<Shape>& shapes, std::uint32_t* target, int width,
                                              int height, std::uint32_t ground)
{
    if (target != _target || width != _width || height != _height)
        Forget();
    _target = target;
    _width = width;
    _height = height;
    _columns = (width + TileSize - 1) / TileSize;
    _now.assign(std::size_t(_columns) * ((height + TileSize - 1) / TileSize), ground);
    for (const Shape& shape : shapes)
        Mark(shape);
    CollectChanged();
    Painter::Paint(shapes, target, width, _changed, ground);
    std::swap(_before, _now);
    return _changed;
}

void Repainter::Mark(const Shape& shape)
{
    // Never the same for two textures, nor for one that was edited.
    Print print = Mix(shape.Count, shape.From ? shape.From->GetVersion() : 0);
    print = Mix(Mix(print, shape.Tint.R, shape.Tint.G), shape.Tint.B, shape.Tint.A);
    for (int i = 0; i < shape.Count; ++i)
    {
        const auto& [position, source] = shape.Corners[i];
        print = Mix(Mix(print, position.X, position.Y), source.X, source.Y);
    }

    const PixelBox box = shape.GetBox();
    const int left = std::max(box.X, 0) / TileSize;
    const int right = std::min(box.EndX(), _width) - 1;
    const int bottom = std::min(box.EndY(), _height) - 1;
    for (int row = std::max(box.Y, 0) / TileSize; row * TileSize <= bottom; ++row)
        for (int column = left; column * TileSize <= right; ++column)
        {
            Print& tile = _now[std::size_t(row) * _columns + column];
            tile = Mix(tile, print);
        }
}

// Changed neighbours in a row are painted as one.
void Repainter::CollectChanged()
{
    _changed.clear();
    const bool isNew = _before.size() != _now.size();
    for (std::size_t tile = 0; tile < _now.size(); ++tile)
    {
        if (!isNew && _before[tile] == _now[tile])
            continue;
        const int x = static_cast<int>(tile % _columns) * TileSize;
        const int y = static_cast<int>(tile / _columns) * TileSize;
        const int width = std::min(TileSize, _width - x);
        if (!_changed.empty() && _changed.back().Y == y && _changed.back().EndX() == x)
            _changed.back().Width += width;
        else
            _changed.push_back({x, y, width, std::min(TileSize, _height - y)});
    }
}
