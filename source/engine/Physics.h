#pragma once

#include "Component.h"
#include "Layers.h"
#include "Vector.h"

// A shape in the plane that queries find and bodies touch. It follows its object at once; inactive and disabled ones
// are skipped.
class Collider : public Component
{
public:
    bool IsTrigger = false; // reports contacts without pushing
    Vector2 Offset;

    Action<Collider*> Entered; // contacts reach both sides
    Action<Collider*> Left;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    FIELDS(IsTrigger, Offset, Entered, Left)
};

class BoxCollider : public Collider
{
public:
    Vector2 Size{1, 1};

private:
    FIELDS_OF(Collider, Size)
};

class CircleCollider : public Collider
{
public:
    float Radius = 0.5f;

private:
    FIELDS_OF(Collider, Radius)
};

// Moves its object by forces, and by the other bodies that its colliders meet.
class Body : public Component
{
public:
    bool IsKinematic = false; // moved by code only
    float GravityScale = 1;
    float Mass = 1;
    float Bounce = 0;
    float Friction = 0.4f;

    void SetKinematic(bool kinematic);
    void Push(Vector2 impulse);
    void AddForce(Vector2 force); // for one physics step
    void Spin(float impulse);
    Vector2 GetVelocity() const;
    void SetVelocity(Vector2 velocity);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    FIELDS(IsKinematic, GravityScale, Mass, Bounce, Friction)
};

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
};
