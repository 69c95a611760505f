/*
 * Arithmetic for the plane: vectors, blends, steps towards a target, angles in degrees and upright
 * boxes. Apart from the compound assignments, everything leaves its operands alone and returns a
 * new value.
 */
#pragma once

#include "Fields.h"

#include <algorithm>
#include <cmath>
#include <numbers>

// A point or direction in the plane. Y grows upwards everywhere, on the board as on the screen.
struct Vector2
{
    float X = 0;
    float Y = 0;

    Vector2 operator+(Vector2 other) const { return {X + other.X, Y + other.Y}; }
    Vector2 operator-(Vector2 other) const { return {X - other.X, Y - other.Y}; }
    Vector2 operator-() const { return {-X, -Y}; }
    Vector2 operator*(float factor) const { return {X * factor, Y * factor}; }
    // Side by side, not a dot product: (2, 3) * (4, 5) is (8, 15).
    Vector2 operator*(Vector2 other) const { return {X * other.X, Y * other.Y}; }
    Vector2 operator/(float divisor) const { return {X / divisor, Y / divisor}; }
    Vector2& operator+=(Vector2 other) { return *this = *this + other; }
    Vector2& operator-=(Vector2 other) { return *this = *this - other; }
    Vector2& operator*=(float factor) { return *this = *this * factor; }
    bool operator==(const Vector2&) const = default;

    float Length() const { return std::hypot(X, Y); }
    // Spares the root where lengths are only compared.
    float LengthSquared() const { return X * X + Y * Y; }
    // (0, 0) stays (0, 0).
    Vector2 Normalized() const
    {
        const float length = Length();
        return length > 0 ? *this / length : Vector2{};
    }

    FIELDS_AS_LIST(X, Y)
};

inline Vector2 operator*(float factor, Vector2 vector)
{
    return vector * factor;
}

inline float Dot(Vector2 a, Vector2 b)
{
    return a.X * b.X + a.Y * b.Y;
}

inline float Distance(Vector2 a, Vector2 b)
{
    return (a - b).Length();
}

// t is clamped to 0..1.
inline float Lerp(float from, float to, float t)
{
    return from + (to - from) * std::clamp(t, 0.0f, 1.0f);
}

inline Vector2 Lerp(Vector2 from, Vector2 to, float t)
{
    return from + (to - from) * std::clamp(t, 0.0f, 1.0f);
}

// Goes at most `step` towards the target and never past it.
inline Vector2 MoveTowards(Vector2 from, Vector2 to, float step)
{
    const Vector2 way = to - from;
    const float distance = way.Length();
    // From (0, 0) to (3, 4) with step 2 the distance is 5, which gives (1.2, 1.6). The test for 0
    // keeps a negative step from dividing by zero.
    return distance <= step || distance == 0 ? to : from + way / distance * step;
}

inline float MoveTowards(float from, float to, float step)
{
    // copysign gives the step its direction: from 5 to 2 with step 1 it is -1, which gives 4.
    return std::abs(to - from) <= step ? to : from + std::copysign(step, to - from);
}

// Counter-clockwise, as Y grows upwards: (0, 1) turned by 90 becomes (-1, 0).
inline Vector2 Rotated(Vector2 vector, float degrees)
{
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    const float cosine = std::cos(angle);
    const float sine = std::sin(angle);
    return {vector.X * cosine - vector.Y * sine, vector.X * sine + vector.Y * cosine};
}

// Counter-clockwise degrees that turn "up" into this direction.
inline float AngleFromUp(Vector2 direction)
{
    // X is negated and comes first because the angle counts from the Y axis: left (-1, 0) gives
    // 90, right (1, 0) gives -90. Rotated turns "up" back by the same angle.
    return std::atan2(-direction.X, direction.Y) * 180 / std::numbers::pi_v<float>;
}

// An upright box, by its lower left corner.
struct Box
{
    Vector2 Min;
    Vector2 Size;

    Vector2 Max() const { return Min + Size; }
    Vector2 Center() const { return Min + Size * 0.5f; }
    bool Contains(Vector2 point) const
    {
        // All four edges belong to the box.
        return point.X >= Min.X && point.Y >= Min.Y && point.X <= Min.X + Size.X && point.Y <= Min.Y + Size.Y;
    }
    bool Overlaps(const Box& other) const
    {
        // Boxes that only touch don't overlap: with X from 0 to 1 and from 1 to 2, 1 < 1 fails.
        return Min.X < other.Min.X + other.Size.X && other.Min.X < Min.X + Size.X &&
               Min.Y < other.Min.Y + other.Size.Y && other.Min.Y < Min.Y + Size.Y;
    }

    FIELDS(Min, Size)
};
