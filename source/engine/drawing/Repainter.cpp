/*
 * Finds the tiles that look different from the last frame and has just these painted. Paint lets
 * Mark fold a print of each shape into the tiles it touches, in drawing order; CollectChanged then
 * compares the prints with those of the frame before and joins changed tiles into parts for the
 * painter. A shape that hides a whole tile starts its print afresh, so changes beneath it cause no
 * painting. The prints describe the pixels in the target, so Forget must be called when these are
 * lost or overwritten.
 */
#include "Repainter.h"

#include <bit>

namespace
{
constexpr int TileSize = 32;

// The order of the values counts, so the same shapes in another order give another print. The
// shift brings the upper half down, since a multiplication carries differences upwards only.
std::uint64_t Mix(std::uint64_t print, std::uint64_t value)
{
    const std::uint64_t mixed = (print ^ value) * 0x9E3779B97F4A7C15;
    return mixed ^ mixed >> 32;
}

std::uint64_t Mix(std::uint64_t print, float first, float second)
{
    return Mix(print, std::uint64_t(std::bit_cast<std::uint32_t>(first)) << 32 | std::bit_cast<std::uint32_t>(second));
}

// The corners may start with a level edge or an upright one, hence the second try with all of them
// moved on by one.
bool IsUpright(const Shape& shape)
{
    const auto& [a, b, c, d] = shape.Corners;
    const auto fits = [](const Vertex& left, const Vertex& top, const Vertex& right, const Vertex& bottom)
    {
        return left.Position.Y == top.Position.Y && top.Position.X == right.Position.X &&
               right.Position.Y == bottom.Position.Y && bottom.Position.X == left.Position.X;
    };
    return shape.Count == 4 && (fits(a, b, c, d) || fits(b, c, d, a));
}

// What hasn't been read yet is clear. Large pictures aren't looked through: they lie behind everything anyway.
bool IsOpaque(const Texture& texture, const std::array<Vertex, 4>& corners)
{
    constexpr int LargestSide = 256;
    const std::uint32_t* pixels = texture.GetCoverage() ? nullptr : texture.GetReadPixels();
    const int width = texture.GetWidth();
    const int height = texture.GetHeight();
    if (!pixels || width < 2 || height < 2)
        return false;
    const auto [left, right] = std::minmax({corners[0].Source.X, corners[1].Source.X, corners[2].Source.X});
    const auto [top, bottom] = std::minmax({corners[0].Source.Y, corners[1].Source.Y, corners[2].Source.Y});
    if (right - left > LargestSide || bottom - top > LargestSide)
        return false;
    // Neighbours mix.
    const int firstColumn = std::clamp(static_cast<int>(left) - 1, 0, width - 1);
    // One more pixel on each side: a source from 10 to 20 looks at columns 9 to 21, as far as the
    // sheet goes.
    const int endColumn = std::clamp(static_cast<int>(right) + 2, 1, width);
    const int endRow = std::clamp(static_cast<int>(bottom) + 2, 1, height);
    for (int row = std::clamp(static_cast<int>(top) - 1, 0, height - 1); row < endRow; ++row)
    {
        const std::uint32_t* line = pixels + std::size_t(row) * width;
        if (!std::all_of(line + firstColumn, line + endColumn, [](std::uint32_t pixel) { return pixel >> 24 == 255; }))
            return false;
    }
    return true;
}

// Whether nothing is seen through it, and it is large enough to hide a tile.
bool Hides(const Shape& shape, const PixelBox& box)
{
    return box.Width >= TileSize && box.Height >= TileSize && shape.Tint.A >= 1 && IsUpright(shape) &&
           (!shape.From || IsOpaque(*shape.From, shape.Corners));
}
}

const std::vector<Painter::Part>& Repainter::Paint(const std::vector<Shape>& shapes, std::uint32_t* target, int width,
                                                   int height, std::uint32_t ground)
{
    if (target != _target || width != _width || height != _height)
        Forget();
    _target = target;
    _width = width;
    _height = height;
    // Rounded up: 1000 pixels make 32 columns, the last of them 8 wide.
    _columns = (width + TileSize - 1) / TileSize;
    // The print starts with the ground, so another ground colour repaints the tiles where it
    // shows.
    _now.assign(std::size_t(_columns) * ((height + TileSize - 1) / TileSize), Tile{ground});
    for (int index = 0; const Shape& shape : shapes)
        Mark(shape, index++);
    CollectChanged();
    Painter::Paint(shapes, target, width, _changed, ground);
    std::swap(_before, _now);
    return _changed;
}

// Folds all that shapes the look into one print: corners, tint and the texture's version. Without
// a texture that version is 0, which no texture has.
void Repainter::Mark(const Shape& shape, int index)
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
    const bool hides = Hides(shape, box);
    const int left = std::max(box.X, 0) / TileSize;
    const int right = std::min(box.EndX(), _width) - 1;
    const int bottom = std::min(box.EndY(), _height) - 1;
    for (int row = std::max(box.Y, 0) / TileSize; row * TileSize <= bottom; ++row)
        for (int column = left; column * TileSize <= right; ++column)
        {
            Tile& tile = _now[std::size_t(row) * _columns + column];
            const int x = column * TileSize;
            const int y = row * TileSize;
            // Tiles at the far edges end with the target: where it is 1000 wide, a shape that
            // reaches 1000 can hide the tile that starts at 992.
            if (hides && box.X <= x && box.Y <= y && box.EndX() >= std::min(x + TileSize, _width) &&
                box.EndY() >= std::min(y + TileSize, _height))
                tile = {0, index};
            tile.Shapes = Mix(tile.Shapes, print);
        }
}

// Changed neighbours in a row are painted as one.
void Repainter::CollectChanged()
{
    _changed.clear();
    // After Forget there is nothing to compare with, so the whole picture counts as changed.
    const bool isNew = _before.size() != _now.size();
    for (std::size_t tile = 0; tile < _now.size(); ++tile)
    {
        if (!isNew && _before[tile].Shapes == _now[tile].Shapes)
            continue;
        const int x = static_cast<int>(tile % _columns) * TileSize;
        const int y = static_cast<int>(tile / _columns) * TileSize;
        const int width = std::min(TileSize, _width - x);
        if (!_changed.empty() && _changed.back().Y == y && _changed.back().EndX() == x)
        {
            // The joined part starts with the earliest shape that one of its tiles needs: 5 and 2
            // give 2.
            _changed.back().Width += width;
            _changed.back().First = std::min(_changed.back().First, _now[tile].First);
        }
        else
            _changed.push_back({{x, y, width, std::min(TileSize, _height - y)}, _now[tile].First});
    }
}
