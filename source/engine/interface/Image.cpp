#include "Image.h"
#include "engine/drawing/Picture.h"

#include "engine/drawing/Drawing.h"
#include "Rectangle.h"

REGISTER_COMPONENT(Image)

namespace
{
// The largest box of the picture's shape inside another one.
Box Fitted(const Box& box, Vector2 shape)
{
    const float scale = std::min(box.Size.X / shape.X, box.Size.Y / shape.Y);
    const Vector2 size = shape * scale;
    return {box.Center() - size / 2, size};
}

// Where a ray from the centre leaves the square from -1 to 1; turns count clockwise from the top.
Vector2 OnSquare(float turn)
{
    const Vector2 way = Rotated({0, 1}, -360 * turn);
    return way / std::max(std::abs(way.X), std::abs(way.Y));
}
}

void Image::Draw(Drawing& drawing) const
{
    const Rectangle* rectangle = GetObject().GetRectangle();
    const float amount = How == Fill::Full ? 1 : std::clamp(Amount, 0.0f, 1.0f);
    if (!rectangle || amount <= 0)
        return;
    const Placement& place = GetObject().GetWorld();
    Box box = rectangle->GetLocalBox();
    const Picture* picture = Sprite.Get();
    if (picture && KeepsAspect)
        box = Fitted(box, picture->Size);
    if (picture && How == Fill::Radial && amount < 1)
        return DrawRadially(drawing, box);

    const auto draw = [&]
    {
        if (picture)
            drawing.AddPicture(*picture, place, box, Tint);
        else
            drawing.AddPlain(place, box, Tint);
    };
    if (amount == 1)
        return draw();
    // Cut rather than squeezed: the rounded end of a bar stays round.
    const Vector2 shown = How == Fill::Horizontal ? Vector2{amount, 1} : Vector2{1, amount};
    const Vector2 low = place.Apply(box.Min);
    drawing.AddClipped({low, place.ApplyToDirection(box.Size * shown)}, draw);
}

void Image::DrawRadially(Drawing& drawing, const Box& box) const
{
    const Box& source = Sprite->Place;
    const auto corner = [&](Vector2 onSquare)
    {
        const Vector2 onSheet{onSquare.X, -onSquare.Y};
        return Vertex{GetObject().ToWorld(box.Center() + box.Size / 2 * onSquare),
                      source.Center() + source.Size / 2 * onSheet};
    };
    // Between two eighths the edge is straight.
    for (float turn = 0; turn < Amount; turn += 0.125f)
    {
        const Vertex piece[] = {corner({}), corner(OnSquare(turn)), corner(OnSquare(std::min(turn + 0.125f, Amount)))};
        drawing.AddPolygon(&Sprite->GetTexture(), piece, Tint);
    }
}
