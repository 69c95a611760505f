/*
 * Turns an object's size and offset into a world box, keeping its size positive when mirrored.
 */
#include "ClipArea.h"

REGISTER_COMPONENT(ClipArea)

Box ClipArea::GetWorldBox() const
{
    const Vector2 center = GetObject().ToWorld(Offset);
    const Vector2 scaled = GetObject().GetWorld().ApplyToDirection(Size);
    const Vector2 size{std::abs(scaled.X), std::abs(scaled.Y)};
    return {center - size / 2, size};
}
