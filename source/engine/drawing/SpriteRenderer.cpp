/*
 * Draws one sprite: size, place and sort key are settled first, then the picture is added, within
 * the clip area if there is one.
 */
#include "SpriteRenderer.h"

#include "ClipArea.h"
#include "Drawing.h"

REGISTER_COMPONENT(SpriteRenderer)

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
    // Multiplied from the right, so the picture is mirrored about its own pivot before the
    // object's place applies.
    if (FlipX || FlipY)
        place = place * Placement{FlipX ? -1.0f : 1.0f, 0, 0, FlipY ? -1.0f : 1.0f, 0, 0, 0};

    drawing.SortAs(SortingLayer, Order, place, picture->Sheet);
    const auto draw = [&] {
        drawing.AddPicture(*picture, place, {-(picture->Pivot * size), size}, Tint, 1 / Picture::PixelsPerUnit);
    };
    if (const ClipArea* area = Clip)
        drawing.AddClipped(area->GetWorldBox(), draw);
    else
        draw();
}
