#pragma once

#include "engine/core/Vector.h"

// A turned box with round corners: a circle is one without sides.
struct ColliderShape
{
    Vector2 Center;
    Vector2 Right{1, 0}; // the direction of its sides, of length 1
    Vector2 Half;        // of the sides
    float Radius = 0;

    float DistanceTo(Vector2 point) const; // below 0 inside
    bool Overlaps(const ColliderShape& other, float gap) const;
    // The share of the way, 0 to 1, at which a circle meets it; above 1 when it doesn't.
    float EnteredBy(Vector2 from, Vector2 way, float radius) const;

    bool operator==(const ColliderShape&) const = default;
};
