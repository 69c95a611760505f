#pragma once

#include "Collider.h"
#include "engine/drawing/Layers.h"

class Body;

struct Hit
{
    Ref<Collider> What;
    float Distance = 0; // along the way
    Vector2 Point;
};

// Queries see what moved or was switched earlier in the same frame.
class Physics
{
public:
    static std::vector<Hit> At(Vector2 point, std::uint32_t mask = Layers::All);
    static std::vector<Hit> Ray(Vector2 from, Vector2 to, std::uint32_t mask = Layers::All); // nearest first
    // A circle that goes from one point to another: all it touches, nearest first, what it overlaps at the start included.
    // The list is the caller's to reuse.
    static void Sweep(Vector2 from, Vector2 to, float radius, std::uint32_t mask, std::vector<Hit>& hits);
    static std::vector<Hit> InCircle(Vector2 center, float radius, std::uint32_t mask = Layers::All);
    static std::vector<Hit> Overlapping(const Collider& collider, std::uint32_t mask = Layers::All);
    static void SetGravity(Vector2 gravity);

private:
    friend class Collider;
    friend class Body;
    static void RemoveFixture(Collider& collider);
    static void BuildFixture(Collider& collider);
    static void MoveBodies();
    static void ReportContacts();
    static void Step();
    static const bool _isStepped;
};
