#pragma once

#include "ColliderShape.h"
#include "Component.h"

class b2Fixture;

// A shape in the plane that queries find and bodies touch. It follows its object at once; inactive and disabled ones
// are skipped.
class Collider : public Component
{
public:
    bool IsTrigger = false; // reports contacts without pushing
    Vector2 Offset;

    Action<Collider*> Entered; // contacts reach both sides
    Action<Collider*> Left;

    virtual ColliderShape GetShape() const = 0; // in the world

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    ColliderShape Place(Vector2 half, float radius) const;

private:
    friend class Physics;
    b2Fixture* _fixture = nullptr;
    ColliderShape _built; // what the fixture was made from, relative to its body

protected:
    FIELDS(IsTrigger, Offset, Entered, Left)
};
