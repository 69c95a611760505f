/*
 * A circle, handed on as a radius around a zero-sized box.
 */
#pragma once

#include "Collider.h"

class CircleCollider : public Collider
{
public:
    float Radius = 0.5f;
    ColliderShape GetShape() const override { return Place({}, Radius); }

private:
    FIELDS_OF(Collider, Radius)
};
