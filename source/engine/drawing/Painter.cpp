/*
 * Paints shapes into a pixel buffer on the processor, with the work shared out by the Crew. Two of
 * the Paint overloads merely prepare a buffer or cut it into stripes; the third does the work. It
 * first reads the texture rows that the shapes need, then makes brushes for the shapes that can
 * show, and at last paints part after part.
 */
#include "Painter.h"

#include "Crew.h"

#include <ranges>

namespace
{
constexpr int StripeHeight = 32;

void ReadWhatIsSeen(const std::vector<Shape>& shapes)
{
    // Static, so that its memory is reused and the lambda below can reach it without a capture.
    // For the same reason two calls of Paint must not run at once.
    static std::vector<Texture::Unread> unread;
    unread.clear();
    for (const Shape& shape : shapes)
    {
        if (!shape.From)
            continue;
        const std::span corners(shape.Corners.data(), shape.Count);
        // The corners' heights on the texture bound the rows needed: from 10.4 to 20.6, the rows
        // asked for are given as 9 and 22.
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
    std::vector<Part> stripes;
    // The last stripe takes what remains: a height of 100 gives stripes of 32, 32, 32 and 4.
    for (int y = 0; y < height; y += StripeHeight)
        stripes.push_back({{0, y, width, std::min(StripeHeight, height - y)}});
    Paint(shapes, target, width, stripes, ground);
}

void Painter::Paint(const std::vector<Shape>& shapes, std::uint32_t* target, int width, const std::vector<Part>& parts,
                    std::uint32_t ground)
{
    ReadWhatIsSeen(shapes);
    if (parts.empty())
        return;
    std::vector<std::pair<int, Brush>> brushes;
    brushes.reserve(shapes.size());
    // A shape gets a brush if it meets a part that doesn't hide it. The brush keeps the shape's
    // index in the full list, because First counts in that list too.
    for (int index = 0; const Shape& shape : shapes)
    {
        const PixelBox box = shape.GetBox();
        if (std::ranges::any_of(parts, [&](auto& part) { return part.First <= index && part.Meets(box); }))
            brushes.emplace_back(index, shape);
        ++index;
    }

    Crew::Get().Share(static_cast<int>(parts.size()),
                      [&](int number)
                      {
                          const Part& part = parts[number];
                          for (int row = part.Y; row < part.EndY(); ++row)
                              std::fill_n(target + std::size_t(row) * width + part.X, part.Width, ground);
                          // Brushes are in the order of the shapes, so later shapes cover earlier
                          // ones. Parts that don't overlap write to different pixels and need no
                          // lock.
                          for (const auto& [index, brush] : brushes)
                              if (part.First <= index)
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
