#pragma once

#include "Drawing.h"

// A shape made ready for painting. Each pixel comes out the same whether it is painted with the whole picture or with a
// part of it.
class Brush
{
public:
    explicit Brush(const Shape& shape);

    void Paint(std::uint32_t* target, int width, const PixelBox& part) const;

private:
    // How a value changes over the plane: where texture pixels lie under the shape.
    struct Slope
    {
        double Start = 0, ByX = 0, ByY = 0;
        double At(double x, double y) const { return Start + ByX * x + ByY * y; }
    };
    struct Span
    {
        int First;
        int End;
    };

    const Shape& _shape;
    Slope _u, _v;
    PixelBox _box;
    std::array<std::uint16_t, 4> _tint; // blue, green, red and alpha, of 256
    std::uint32_t _plain;
    bool _isTinted;
    const std::uint32_t* _pixels = nullptr;
    const std::uint8_t* _coverage = nullptr; // instead, for letters
    int _width = 0;
    int _height = 0;

    static Slope SlopeOf(const Shape& shape, float Vector2::*axis);
    Span SpanOf(int row, int width) const;
    void PaintPlain(std::uint32_t* pixel, std::uint32_t* end) const;
    template <class Pixel>
    void PaintTexture(const Pixel* texture, std::uint32_t* pixels, int row, Span span, Span shown) const;
};
