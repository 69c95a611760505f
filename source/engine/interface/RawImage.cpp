/*
 * Draws a whole texture across the rectangle, tinted, or a plain box of the tint when there is no
 * Source. Nothing is drawn without a rectangle.
 */
#include "RawImage.h"

#include "engine/drawing/Drawing.h"
#include "engine/drawing/Texture.h"

REGISTER_COMPONENT(RawImage)

void RawImage::Draw(Drawing& drawing) const
{
    const Rectangle* rectangle = GetObject().GetRectangle();
    if (!rectangle)
        return;
    const Placement& place = GetObject().GetWorld();
    const Box box = rectangle->GetLocalBox();
    if (!Source)
        return drawing.AddPlain(place, box, Tint);
    const Vector2 low = box.Min;
    const Vector2 high = box.Max();
    const auto width = static_cast<float>(Source->GetWidth());
    const auto height = static_cast<float>(Source->GetHeight());
    // Texture coordinates are in pixels and run downwards while Y runs upwards, so the upper left
    // corner gets {0, 0}.
    const Vertex corners[] = {{place.Apply({low.X, high.Y}), {}},
                              {place.Apply(high), {width, 0}},
                              {place.Apply({high.X, low.Y}), {width, height}},
                              {place.Apply(low), {0, height}}};
    drawing.AddPolygon(Source.get(), corners, Tint);
}
