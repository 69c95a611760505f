/*
 * Paints a shape, plain or textured, row by row into 32-bit pixels whose colours are already
 * multiplied by their alpha. The constructor prepares the tint and the slopes that lead from
 * screen to texture; Paint then asks SpanOf for the covered pixels of each row. Plain shapes are
 * filled or blended, while textures are copied pixel by pixel where they fit the screen's grid and
 * otherwise mixed from four neighbours by Row. Any part of the target can be painted by itself
 * with the same result as the whole.
 */
#include "Brush.h"

#include "Texture.h"

#include <cstring>

namespace
{
// Two pixels at once, as eight colour parts; the compiler turns these into vector instructions.
using Parts = std::uint16_t __attribute__((vector_size(16)));
using Bytes = std::uint8_t __attribute__((vector_size(8)));

Parts Widen(std::uint64_t twoPixels)
{
    Bytes bytes;
    std::memcpy(&bytes, &twoPixels, 8);
    return __builtin_convertvector(bytes, Parts);
}

// Keeps the low byte of each part, so they must be back within 255 by now.
std::uint64_t Narrow(Parts parts)
{
    const Bytes bytes = __builtin_convertvector(parts, Bytes);
    std::uint64_t twoPixels;
    std::memcpy(&twoPixels, &bytes, 8);
    return twoPixels;
}

std::uint64_t LoadTwo(const std::uint32_t* pixels)
{
    std::uint64_t two;
    std::memcpy(&two, pixels, 8);
    return two;
}

// A letter covers as much of its colour as of what is behind it.
std::uint32_t WholePixel(std::uint8_t covered)
{
    // Coverage 0x80 becomes 0x80808080, half-covered white with its alpha multiplied in; the tint
    // gives it the colour.
    return covered * 0x01010101u;
}

std::uint32_t WholePixel(std::uint32_t pixel)
{
    return pixel;
}

std::uint64_t LoadTwo(const std::uint8_t* covered)
{
    return std::uint64_t(WholePixel(covered[1])) << 32 | WholePixel(covered[0]);
}

std::uint32_t Over(std::uint32_t back, std::uint32_t front)
{
    // Alpha 0 gives 256 and leaves the back as it is; 255 gives 0 and hides it wholly. The extra 1
    // is taken off from alpha 128 on: 128 gives 127.
    const std::uint32_t shine = 256 - (front >> 24) - (front >> 31);
    const std::uint32_t redBlue = (back & 0xFF00FF) * shine >> 8 & 0xFF00FF;
    // Two parts share one multiplication, as the empty byte above each has room for 255 * 256.
    // These two are shifted down first, so the product already lies in place.
    const std::uint32_t alphaGreen = (back >> 8 & 0xFF00FF) * shine & 0xFF00FF00;
    return front + (redBlue | alphaGreen);
}

Parts Over(Parts back, Parts front)
{
    const Parts alpha = __builtin_shuffle(front, Parts{3, 3, 3, 3, 7, 7, 7, 7});
    return front + (back * (256 - alpha - (alpha >> 7)) >> 8);
}

// Where a pixel lies between its left and its right neighbour on the texture, as weights of 256 for the parts of both.
const std::array<Parts, 256> Shares = []
{
    std::array<Parts, 256> shares{};
    for (std::uint16_t right = 0; right < 256; ++right)
    {
        const std::uint16_t left = 256 - right;
        shares[right] = Parts{left, left, left, left, right, right, right, right};
    }
    return shares;
}();

// A row of a shape, whose pixels lie between those of the texture.
template <class Pixel>
struct Row
{
    const Pixel* Texture;
    int Width;
    int Height;
    std::int32_t U, V; // in 1/65536 of a texture pixel
    std::int32_t StepU, StepV;
    Parts Tint;

    template <bool IsTinted>
    void Blend(std::uint32_t* pixel, std::uint32_t* end)
    {
        // Each sample needs two pixels both ways; with a width of 1 the limits of the clamp in
        // Next would cross.
        if (Width < 2 || Height < 2)
            return;
        for (; end - pixel >= 2; pixel += 2)
        {
            // Next moves U and V on, so the left pixel must be sampled first; as arguments of one
            // call the order would be open.
            const Sample first = Next();
            const Sample second = Next();
            if (first.IsClear() && second.IsClear())
                continue;
            const std::uint64_t both = Narrow(Over(Widen(LoadTwo(pixel)), Mix<IsTinted>(first, second)));
            std::memcpy(pixel, &both, 8);
        }
        if (pixel != end)
        {
            // The sample stands in for both pixels, and the cast drops the second.
            const Sample last = Next();
            *pixel = static_cast<std::uint32_t>(Narrow(Over(Widen(*pixel), Mix<IsTinted>(last, last))));
        }
    }

private:
    // The four pixels around a point of the texture.
    struct Sample
    {
        std::uint64_t Above;
        std::uint64_t Below;
        std::uint16_t Right; // of 256
        std::uint16_t Down;

        bool IsClear() const { return (Above | Below) == 0; }
        Parts MixRows() const
        {
            const Parts down = Parts{} + Down;
            // Sums stay within 16 bits because each pair of weights makes 256, at most 255 * 256.
            // The product with the shares isn't shifted back yet; Mix does that after adding.
            return ((Widen(Above) * (256 - down) + Widen(Below) * down) >> 8) * Shares[Right];
        }
    };

    Sample Next()
    {
        // With a width of 4 the limit is just below 3, so the left neighbour is at most column 2
        // and the right one column 3, the last. U itself isn't clamped, which keeps the steps even
        // beyond the edge.
        const std::int32_t u = std::clamp(U, 0, ((Width - 1) << 16) - 1);
        const std::int32_t v = std::clamp(V, 0, ((Height - 1) << 16) - 1);
        const Pixel* above = Texture + std::size_t(v >> 16) * Width + (u >> 16);
        U += StepU;
        V += StepV;
        return {LoadTwo(above), LoadTwo(above + Width), static_cast<std::uint16_t>(u >> 8 & 255),
                static_cast<std::uint16_t>(v >> 8 & 255)};
    }

    template <bool IsTinted>
    Parts Mix(const Sample& first, const Sample& second) const
    {
        const Parts a = first.MixRows();
        const Parts b = second.MixRows();
        // Each sample holds its left pixel in the lower half and its right one in the upper.
        // Regrouped, one addition finishes both: 200 on the left and 100 on the right with share
        // 64 give (200 * 192 + 100 * 64) >> 8 = 175.
        const Parts left = __builtin_shuffle(a, b, Parts{0, 1, 2, 3, 8, 9, 10, 11});
        const Parts right = __builtin_shuffle(a, b, Parts{4, 5, 6, 7, 12, 13, 14, 15});
        const Parts mix = (left + right) >> 8;
        return IsTinted ? mix * Tint >> 8 : mix;
    }
};

template <class Pixel>
void Copy(std::uint32_t* pixel, std::uint32_t* end, const Pixel* from)
{
    for (; pixel != end; ++pixel, ++from)
        *pixel = Over(*pixel, WholePixel(*from));
}
}

Brush::Brush(const Shape& shape)
    : _shape(shape), _u(SlopeOf(shape, &Vector2::X)), _v(SlopeOf(shape, &Vector2::Y)), _box(shape.GetBox())
{
    const Color& tint = shape.Tint;
    const auto part = [&](float value, float most)
    {
        // Colours are multiplied by alpha here, as Over expects: red 0.5 with alpha 0.5 gives 64.
        // Tint factors go to 256, so that a full one changes nothing after the shift by 8; plain
        // colours go to 255.
        return static_cast<std::uint16_t>(
            std::lround(std::clamp(value, 0.0f, 1.0f) * std::clamp(tint.A, 0.0f, 1.0f) * most));
    };
    _tint = {part(tint.B, 256), part(tint.G, 256), part(tint.R, 256), part(1, 256)};
    _plain = part(1, 255) << 24 | part(tint.R, 255) << 16 | part(tint.G, 255) << 8 | part(tint.B, 255);
    _isTinted = tint != Color{};
    if (shape.From)
    {
        _pixels = shape.From->GetReadPixels();
        _coverage = shape.From->GetCoverage();
        _width = shape.From->GetWidth();
        _height = shape.From->GetHeight();
    }
}

void Brush::Paint(std::uint32_t* target, int width, const PixelBox& part) const
{
    if (!part.Meets(_box))
        return;
    // Columns are cut to the image in SpanOf, but rows only to part and box, so these must keep
    // them inside the image.
    for (int row = std::max(part.Y, _box.Y); row < std::min(part.EndY(), _box.EndY()); ++row)
    {
        const Span span = SpanOf(row, width);
        const Span shown{std::max(span.First, part.X), std::min(span.End, part.EndX())};
        if (shown.First >= shown.End)
            continue;
        std::uint32_t* pixels = target + std::size_t(row) * width;
        if (!_shape.From)
            PaintPlain(pixels + shown.First, pixels + shown.End);
        else if (_coverage)
            PaintTexture(_coverage, pixels, row, span, shown);
        else
            PaintTexture(_pixels, pixels, row, span, shown);
    }
}

Brush::Slope Brush::SlopeOf(const Shape& shape, float Vector2::*axis)
{
    const auto& [a, b, c, d] = shape.Corners;
    const Vector2 ab = b.Position - a.Position;
    const Vector2 ac = c.Position - a.Position;
    // Three corners fix the slope and the fourth isn't looked at. With a at (0, 0), b at (10, 0)
    // and c at (0, 10), sources 0, 20 and 0 give area 100 and ByX 200 / 100 = 2 texture pixels per
    // screen pixel. Corners on one line have area 0 and can't be divided by.
    const double area = double(ab.X) * ac.Y - double(ab.Y) * ac.X;
    if (area == 0)
        return {};
    const double alongAb = b.Source.*axis - a.Source.*axis;
    const double alongAc = c.Source.*axis - a.Source.*axis;
    Slope slope;
    slope.ByX = (alongAb * ac.Y - alongAc * ab.Y) / area;
    slope.ByY = (alongAc * ab.X - alongAb * ac.X) / area;
    slope.Start = a.Source.*axis - slope.ByX * a.Position.X - slope.ByY * a.Position.Y;
    return slope;
}

// The pixels of a row whose centres lie inside; neighbours with a common edge share none and leave none out.
Brush::Span Brush::SpanOf(int row, int width) const
{
    const float y = row + 0.5f;
    float left = 1e9f;
    float right = -1e9f;
    for (int i = 0; i < _shape.Count; ++i)
    {
        Vector2 top = _shape.Corners[i].Position;
        Vector2 bottom = _shape.Corners[(i + 1) % _shape.Count].Position;
        // Sorted ends make two neighbours compute the same crossing for their common edge,
        // whichever way each runs along it.
        if (top.Y > bottom.Y)
            std::swap(top, bottom);
        // The top belongs to the edge and the bottom doesn't, so level edges drop out before the
        // division by their height.
        if (y < top.Y || y >= bottom.Y)
            continue;
        const float x = top.X + (bottom.X - top.X) * ((y - top.Y) / (bottom.Y - top.Y));
        left = std::min(left, x);
        right = std::max(right, x);
    }
    if (left > right)
        return {0, 0};
    // From 2.5 to 5.5 this gives the pixels 2, 3 and 4; a neighbour that begins at 5.5 starts with
    // 5. Only the outermost crossings count, so the shape must be convex.
    return {std::max(0, static_cast<int>(std::ceil(left - 0.5f))),
            std::min(width, static_cast<int>(std::ceil(right - 0.5f)))};
}

void Brush::PaintPlain(std::uint32_t* pixel, std::uint32_t* end) const
{
    if (_plain >> 24 == 255)
        std::fill(pixel, end, _plain);
    else
        for (; pixel != end; ++pixel)
            *pixel = Over(*pixel, _plain);
}

// Texture steps are counted from the row's true start, or a part would differ from the whole.
template <class Pixel>
void Brush::PaintTexture(const Pixel* texture, std::uint32_t* pixels, int row, Span span, Span shown) const
{
    // In 1/65536 of a texture pixel, from the centre of the first one.
    const auto fixed = [](double value) { return static_cast<std::int32_t>(std::lround(value * 65536)); };
    const std::int32_t u = fixed(_u.At(span.First + 0.5, row + 0.5) - 0.5);
    const std::int32_t v = fixed(_v.At(span.First + 0.5, row + 0.5) - 0.5);
    const std::int32_t stepU = fixed(_u.ByX);
    const std::int32_t stepV = fixed(_v.ByX);
    const int skipped = shown.First - span.First;

    // One texture pixel per screen pixel, no turn, and at most 1/512 of a pixel off the grid: a u
    // of 196600, 8 short of 3 whole pixels, still counts as column 3.
    const bool isCopy = stepU == 65536 && stepV == 0 && ((u + 128) & 0xFFFF) < 256 && ((v + 128) & 0xFFFF) < 256;
    const int x = (u + 128) >> 16;
    const int y = (v + 128) >> 16;
    // Copy reads without clamping, so the texture must hold the whole span. Testing the span
    // rather than the shown piece lets every part choose the same way.
    if (isCopy && !_isTinted && x >= 0 && x + span.End - span.First <= _width && y >= 0 && y < _height)
        return Copy(pixels + shown.First, pixels + shown.End, texture + std::size_t(y) * _width + x + skipped);
    const auto& [blue, green, red, alpha] = _tint;
    Row<Pixel> blended{texture,
                       _width,
                       _height,
                       u + skipped * stepU,
                       v + skipped * stepV,
                       stepU,
                       stepV,
                       Parts{blue, green, red, alpha, blue, green, red, alpha}};
    if (_isTinted)
        blended.template Blend<true>(pixels + shown.First, pixels + shown.End);
    else
        blended.template Blend<false>(pixels + shown.First, pixels + shown.End);
}
