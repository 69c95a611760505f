/*
 * A rectangle, handed on as half its Size without a radius.
 */
#pragma once

#include "Collider.h"

class BoxCollider : public Collider
{
public:
    Vector2 Size{1, 1};
    ColliderShape GetShape() const override { return Place(Size * 0.5f, 0); }

private:
    FIELDS_OF(Collider, Size)
};
