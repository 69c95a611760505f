/*
 * Scales a collider's measures by the lengths of its object's world axes; a circle stays round by
 * taking the longer.
 */
#include "Collider.h"

#include "Object.h"

ColliderShape Collider::Place(Vector2 half, float radius) const
{
    const Placement& world = GetObject().GetWorld();
    const float width = std::hypot(world.A, world.B);
    const float height = std::hypot(world.C, world.D);
    // A width of 0 has no direction to divide out.
    const Vector2 right = width > 0 ? Vector2{world.A / width, world.B / width} : Vector2{1, 0};
    return {world.Apply(Offset), right, half * Vector2{width, height}, radius * std::max(width, height)};
}
