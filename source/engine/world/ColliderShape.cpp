/*
 * Answers distance, overlap and sweep questions for shapes that are a turned box with a radius
 * around it; a circle is the case of a zero-sized box. ToBox turns points and ways into the box's
 * own axes, where the sums are those of an upright box.
 */
#include "ColliderShape.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace
{
// Right must have length 1. With Right (0, 1) the way (0, 2) becomes (2, 0).
Vector2 ToBox(const ColliderShape& shape, Vector2 way)
{
    return {Dot(way, shape.Right), shape.Right.X * way.Y - shape.Right.Y * way.X};
}

float ReachAlong(const ColliderShape& shape, Vector2 axis)
{
    const Vector2 local = ToBox(shape, axis);
    return std::abs(local.X) * shape.Half.X + std::abs(local.Y) * shape.Half.Y + shape.Radius;
}

// Shares of the way, 0 to 1, at which it enters; above 1 when it doesn't.
constexpr float Never = 2;

// Narrows the share of the way spent between each pair of sides. From -3 by 4 with reach 1, that
// axis is entered at 0.5 and left at 1.
float EnterBox(Vector2 from, Vector2 way, Vector2 half)
{
    float enter = 0;
    float leave = 1;
    for (const auto& [start, step, reach] : {std::array{from.X, way.X, half.X}, std::array{from.Y, way.Y, half.Y}})
    {
        // Parallel to these sides: dividing would fail, and it is between them all along or not at
        // all.
        if (step == 0)
        {
            if (std::abs(start) > reach)
                return Never;
            continue;
        }
        const float one = (-reach - start) / step;
        const float other = (reach - start) / step;
        enter = std::max(enter, std::min(one, other));
        leave = std::min(leave, std::max(one, other));
    }
    return enter <= leave ? enter : Never;
}

float EnterCircle(Vector2 from, Vector2 way, float radius)
{
    const float a = way.LengthSquared();
    const float b = Dot(from, way);
    const float root = b * b - a * (from.LengthSquared() - radius * radius);
    if (a == 0 || root < 0)
        return Never;
    // The smaller root is the entry. From inside it is negative and gives Never, so EnteredBy
    // tests for that first.
    const float share = (-b - std::sqrt(root)) / a;
    return share >= 0 && share <= 1 ? share : Never;
}
}

float ColliderShape::DistanceTo(Vector2 point) const
{
    const Vector2 local = ToBox(*this, point - Center);
    const Vector2 outside{std::max(std::abs(local.X) - Half.X, 0.0f), std::max(std::abs(local.Y) - Half.Y, 0.0f)};
    return std::sqrt(outside.LengthSquared()) - Radius;
}

bool ColliderShape::Overlaps(const ColliderShape& other, float gap) const
{
    if (Half == Vector2{})
        return other.DistanceTo(Center) < Radius + gap;
    if (other.Half == Vector2{})
        return DistanceTo(other.Center) < other.Radius + gap;
    // Two boxes are apart as soon as one of their four side directions shows a gap; merely
    // touching is no overlap.
    for (const Vector2 right : {Right, other.Right})
        for (const Vector2 axis : {right, Vector2{-right.Y, right.X}})
            if (std::abs(Dot(other.Center - Center, axis)) >= ReachAlong(*this, axis) + ReachAlong(other, axis) + gap)
                return false;
    return true;
}

float ColliderShape::EnteredBy(Vector2 from, Vector2 way, float radius) const
{
    const float reach = Radius + radius;
    if (DistanceTo(from) <= radius)
        return 0;
    const Vector2 start = ToBox(*this, from - Center);
    const Vector2 step = ToBox(*this, way);
    if (Half == Vector2{})
        return EnterCircle(start, step, reach);
    // The box grown by reach is two longer boxes crossed, plus a circle at each corner; the
    // earliest entry counts.
    float share =
        std::min(EnterBox(start, step, {Half.X + reach, Half.Y}), EnterBox(start, step, {Half.X, Half.Y + reach}));
    if (reach > 0)
        for (const Vector2 corner : {Half, -Half, Vector2{Half.X, -Half.Y}, Vector2{-Half.X, Half.Y}})
            share = std::min(share, EnterCircle(start - corner, step, reach));
    return share;
}
