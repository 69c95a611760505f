/*
 * Turns sprites, sorting groups and clip boxes into calls on the Drawing it is given; nothing is
 * changed in the components themselves.
 */
#include "SpriteRenderer.h"

#include "Drawing.h"

REGISTER_COMPONENT(SpriteRenderer)
REGISTER_COMPONENT(SortingGroup)
REGISTER_COMPONENT(ClipArea)

Vector2 SpriteRenderer::GetDrawnSize() const
{
    if (Size != Vector2{} || !Sprite)
        return Size;
    return Sprite->Size / Picture::PixelsPerUnit;
}

void SpriteRenderer::Draw(Drawing& drawing) const
{
    const Picture* picture = Sprite.Get();
    if (!picture)
        return;
    const Vector2 size = GetDrawnSize();
    Placement place = GetObject().GetWorld();
    // The picture's box is laid out from its pivot, so the flip turns it about that point.
    if (FlipX || FlipY)
        place = place * Placement{FlipX ? -1.0f : 1.0f, 0, 0, FlipY ? -1.0f : 1.0f, 0, 0, 0};

    drawing.SortAs(SortingLayer, Order, place.Depth, picture->Sheet);
    const auto draw = [&] {
        // With a pivot of (0.5, 0) and a size of (2, 4) the box begins at (-1, 0).
        drawing.AddPicture(*picture, place, {-(picture->Pivot * size), size}, Tint, 1 / Picture::PixelsPerUnit);
    };
    if (const ClipArea* area = Clip)
        drawing.AddClipped(area->GetWorldBox(), draw);
    else
        draw();
}

void SortingGroup::BeginDrawing(Drawing& drawing) const
{
    if (IsWorking())
        drawing.BeginGroup(SortingLayer, Order, GetObject().GetWorld().Depth);
}

Box ClipArea::GetWorldBox() const
{
    const Vector2 center = GetObject().ToWorld(Offset);
    const Vector2 scaled = GetObject().GetWorld().ApplyToDirection(Size);
    // A mirrored object gives negative sides, and a box needs positive ones.
    const Vector2 size{std::abs(scaled.X), std::abs(scaled.Y)};
    return {center - size / 2, size};
}
