#include "Painter.h"

#include <atomic>
#include <condition_variable>
#include <cstring>
#include <mutex>
#include <ranges>
#include <thread>

namespace
{
constexpr int StripeHeight = 32;

// Eight or four colour parts at once; the compiler turns these into vector instructions.
using Parts8 = std::uint16_t __attribute__((vector_size(16)));
using Bytes8 = std::uint8_t __attribute__((vector_size(8)));

Parts8 Load(const std::uint32_t* twoPixels)
{
    Bytes8 bytes;
    std::memcpy(&bytes, twoPixels, 8);
    return __builtin_convertvector(bytes, Parts8);
}

// A letter covers as much of its colour as of what is behind it.
std::uint32_t WholePixel(std::uint8_t covered)
{
    return covered * 0x01010101u;
}

std::uint32_t WholePixel(std::uint32_t pixel)
{
    return pixel;
}

Parts8 Load(const std::uint8_t* twoCovered)
{
    const std::uint32_t both[] = {WholePixel(twoCovered[0]), WholePixel(twoCovered[1])};
    return Load(both);
}

Parts8 Both(std::uint16_t value)
{
    return Parts8{} + value;
}

Parts8 SwapHalves(Parts8 parts)
{
    return __builtin_shuffle(parts, Parts8{4, 5, 6, 7, 0, 1, 2, 3});
}

std::uint32_t FirstPixel(Parts8 parts)
{
    const Bytes8 bytes = __builtin_convertvector(parts, Bytes8);
    std::uint32_t pixel;
    std::memcpy(&pixel, &bytes, 4);
    return pixel;
}

std::uint32_t Over(std::uint32_t back, std::uint32_t front)
{
    const std::uint32_t shine = 256 - (front >> 24) - (front >> 31);
    const std::uint32_t redBlue = (back & 0xFF00FF) * shine >> 8 & 0xFF00FF;
    const std::uint32_t alphaGreen = (back >> 8 & 0xFF00FF) * shine & 0xFF00FF00;
    return front + (redBlue | alphaGreen);
}

// How a value changes over the plane: where texture pixels lie under a shape.
struct Slope
{
    double Start = 0, ByX = 0, ByY = 0;
    double At(double x, double y) const { return Start + ByX * x + ByY * y; }
};

Slope SlopeOf(const Shape& shape, float Vector2::*axis)
{
    const auto& [a, b, c, d] = shape.Corners;
    const Vector2 ab = b.Position - a.Position;
    const Vector2 ac = c.Position - a.Position;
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

struct Span
{
    int First;
    int End;
};

// The pixels of a row whose centres lie inside; neighbours with a common edge share none and leave none out.
Span SpanOf(const Shape& shape, int row, int width)
{
    const float y = row + 0.5f;
    float left = 1e9f;
    float right = -1e9f;
    for (int i = 0; i < shape.Count; ++i)
    {
        Vector2 top = shape.Corners[i].Position;
        Vector2 bottom = shape.Corners[(i + 1) % shape.Count].Position;
        if (top.Y > bottom.Y)
            std::swap(top, bottom);
        if (y < top.Y || y >= bottom.Y)
            continue;
        const float x = top.X + (bottom.X - top.X) * ((y - top.Y) / (bottom.Y - top.Y));
        left = std::min(left, x);
        right = std::max(right, x);
    }
    if (left > right)
        return {0, 0};
    return {std::max(0, static_cast<int>(std::ceil(left - 0.5f))),
            std::min(width, static_cast<int>(std::ceil(right - 0.5f)))};
}

// A shape made ready for painting its rows.
class Brush
{
public:
    explicit Brush(const Shape& shape) : _shape(shape), _u(SlopeOf(shape, &Vector2::X)), _v(SlopeOf(shape, &Vector2::Y))
    {
        float top = 1e9f;
        float bottom = -1e9f;
        _left = 1e9f;
        _right = -1e9f;
        for (int i = 0; i < shape.Count; ++i)
        {
            const Vector2 corner = shape.Corners[i].Position;
            top = std::min(top, corner.Y);
            bottom = std::max(bottom, corner.Y);
            _left = std::min(_left, corner.X);
            _right = std::max(_right, corner.X);
        }
        _first = static_cast<int>(std::ceil(top - 0.5f));
        _end = static_cast<int>(std::ceil(bottom - 0.5f));

        const Color& tint = shape.Tint;
        const auto part = [&](float value, float most)
        {
            return static_cast<std::uint16_t>(
                std::lround(std::clamp(value, 0.0f, 1.0f) * std::clamp(tint.A, 0.0f, 1.0f) * most));
        };
        _tint = Parts8{part(tint.B, 256), part(tint.G, 256), part(tint.R, 256), part(1, 256)};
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

    void Paint(std::uint32_t* target, int width, const PixelBox& part) const
    {
        if (_right <= part.X || _left >= part.EndX())
            return;
        for (int row = std::max(part.Y, _first); row < std::min(part.EndY(), _end); ++row)
        {
            const Span span = SpanOf(_shape, row, width);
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

private:
    const Shape& _shape;
    Slope _u, _v;
    int _first, _end;
    float _left, _right;
    Parts8 _tint;
    std::uint32_t _plain;
    bool _isTinted;
    const std::uint32_t* _pixels = nullptr;
    const std::uint8_t* _coverage = nullptr; // instead, for letters
    int _width = 0;
    int _height = 0;

    void PaintPlain(std::uint32_t* pixel, std::uint32_t* end) const
    {
        if (_plain >> 24 == 255)
            std::fill(pixel, end, _plain);
        else
            for (; pixel != end; ++pixel)
                *pixel = Over(*pixel, _plain);
    }

    // Texture steps are counted from the row's true start, or a part would differ from the whole.
    template <class Pixel>
    void PaintTexture(const Pixel* texture, std::uint32_t* pixels, int row, Span span, Span shown) const
    {
        // In 1/65536 of a texture pixel, from the centre of the first one.
        const auto fixed = [](double value) { return static_cast<std::int32_t>(std::lround(value * 65536)); };
        const std::int32_t u = fixed(_u.At(span.First + 0.5, row + 0.5) - 0.5);
        const std::int32_t v = fixed(_v.At(span.First + 0.5, row + 0.5) - 0.5);
        const std::int32_t stepU = fixed(_u.ByX);
        const std::int32_t stepV = fixed(_v.ByX);

        const bool isCopy = stepU == 65536 && stepV == 0 && ((u + 128) & 0xFFFF) < 256 && ((v + 128) & 0xFFFF) < 256;
        const int x = (u + 128) >> 16;
        const int y = (v + 128) >> 16;
        const int skipped = shown.First - span.First;
        if (isCopy && !_isTinted && x >= 0 && x + span.End - span.First <= _width && y >= 0 && y < _height)
            return Copy(pixels + shown.First, pixels + shown.End, texture + std::size_t(y) * _width + x + skipped);
        const std::int32_t shownU = u + skipped * stepU;
        const std::int32_t shownV = v + skipped * stepV;
        if (_isTinted)
            Blend<true>(texture, pixels + shown.First, pixels + shown.End, shownU, shownV, stepU, stepV);
        else
            Blend<false>(texture, pixels + shown.First, pixels + shown.End, shownU, shownV, stepU, stepV);
    }

    template <class Pixel>
    static void Copy(std::uint32_t* pixel, std::uint32_t* end, const Pixel* from)
    {
        for (; pixel != end; ++pixel, ++from)
            *pixel = Over(*pixel, WholePixel(*from));
    }

    template <bool IsTinted, class Pixel>
    void Blend(const Pixel* texture, std::uint32_t* pixel, std::uint32_t* end, std::int32_t u, std::int32_t v,
               std::int32_t stepU, std::int32_t stepV) const
    {
        if (_width < 2 || _height < 2)
            return;
        const std::int32_t mostU = ((_width - 1) << 16) - 1;
        const std::int32_t mostV = ((_height - 1) << 16) - 1;
        for (; pixel != end; ++pixel, u += stepU, v += stepV)
        {
            const std::int32_t insideU = std::clamp(u, 0, mostU);
            const std::int32_t insideV = std::clamp(v, 0, mostV);
            const Pixel* above = texture + std::size_t(insideV >> 16) * _width + (insideU >> 16);
            const auto right = static_cast<std::uint16_t>(insideU >> 8 & 255);
            const auto below = static_cast<std::uint16_t>(insideV >> 8 & 255);

            Parts8 mix = (Load(above) * Both(256 - below) + Load(above + _width) * Both(below)) >> 8;
            const std::uint16_t left = 256 - right;
            mix *= Parts8{left, left, left, left, right, right, right, right};
            mix = (mix + SwapHalves(mix)) >> 8;
            if constexpr (IsTinted)
                mix = mix * _tint >> 8;
            *pixel = Over(*pixel, FirstPixel(mix));
        }
    }
};

// Threads that wait for the next picture.
class Crew
{
public:
    static Crew& Get()
    {
        static Crew crew;
        return crew;
    }

    // Calls the job once for each number below the count, on all cores.
    void Share(int count, const std::function<void(int)>& job)
    {
        {
            const std::lock_guard lock(_mutex);
            _job = &job;
            _count = count;
            _next = 0;
            _busy = static_cast<int>(_threads.size());
            ++_round;
        }
        _begin.notify_all();
        Work();
        std::unique_lock lock(_mutex);
        _done.wait(lock, [&] { return _busy == 0; });
    }

private:
    std::mutex _mutex;
    std::condition_variable _begin;
    std::condition_variable _done;
    const std::function<void(int)>* _job = nullptr;
    int _count = 0;
    std::atomic<int> _next = 0;
    int _busy = 0;
    int _round = 0;
    bool _ends = false;
    std::vector<std::thread> _threads;

    Crew()
    {
        const int helpers = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, 8) - 1;
        for (int i = 0; i < helpers; ++i)
            _threads.emplace_back([this] { Help(); });
    }

    ~Crew()
    {
        {
            const std::lock_guard lock(_mutex);
            _ends = true;
        }
        _begin.notify_all();
        for (std::thread& thread : _threads)
            thread.join();
    }

    void Work()
    {
        for (int next = _next++; next < _count; next = _next++)
            (*_job)(next);
    }

    void Help()
    {
        std::unique_lock lock(_mutex);
        for (int round = 0;;)
        {
            _begin.wait(lock, [&] { return _ends || _round != round; });
            if (_ends)
                return;
            round = _round;
            lock.unlock();
            Work();
            lock.lock();
            if (--_busy == 0)
                _done.notify_one();
        }
    }
};

void ReadWhatIsSeen(const std::vector<Shape>& shapes)
{
    static std::vector<Texture::Unread> unread;
    unread.clear();
    for (const Shape& shape : shapes)
    {
        if (!shape.From)
            continue;
        const std::span corners(shape.Corners.data(), shape.Count);
        const auto [top, bottom] =
            std::ranges::minmax(corners | std::views::transform([](const Vertex& corner) { return corner.Source.Y; }));
        // Between two rows their pixels mix.
        shape.From->CollectUnread(static_cast<int>(top) - 1, static_cast<int>(bottom) + 2, unread);
    }
    if (!unread.empty())
        Crew::Get().Share(static_cast<int>(unread.size()), [](int index) { unread[index].Read(); });
}
}

void Painter::Paint(const std::vector<Shape>& shapes, Texture& target, std::uint32_t ground)
{
    Paint(shapes, target.Edit(), target.GetWidth(), target.GetHeight(), ground);
}

void Painter::Paint(const std::vector<Shape>& shapes, std::uint32_t* target, int width, int height,
                    std::uint32_t ground)
{
    std::vector<PixelBox> stripes;
    for (int y = 0; y < height; y += StripeHeight)
        stripes.push_back({0, y, width, std::min(StripeHeight, height - y)});
    Paint(shapes, target, width, stripes, ground);
}

void Painter::Paint(const std::vector<Shape>& shapes, std::uint32_t* target, int width,
                    const std::vector<PixelBox>& parts, std::uint32_t ground)
{
    ReadWhatIsSeen(shapes);
    if (parts.empty())
        return;
    std::vector<Brush> brushes;
    brushes.reserve(shapes.size());
    for (const Shape& shape : shapes)
        brushes.emplace_back(shape);

    Crew::Get().Share(static_cast<int>(parts.size()),
                      [&](int index)
                      {
                          const PixelBox& part = parts[index];
                          for (int row = part.Y; row < part.EndY(); ++row)
                              std::fill_n(target + std::size_t(row) * width + part.X, part.Width, ground);
                          for (const Brush& brush : brushes)
                              brush.Paint(target, width, part);
                      });
}

Texture Painter::Shoot(int width, int height)
{
    Drawing drawing({static_cast<float>(width), static_cast<float>(height)});
    drawing.AddWorld();
    Texture picture(width, height);
    Paint(drawing.GetShapes(), picture);
    return picture;
}
