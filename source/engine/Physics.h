#pragma once

#include "Component.h"
#include "Layers.h"
#include "Vector.h"

class b2Body;
class b2Fixture;
class Body;

// A turned box with round corners: a circle is one without sides.
struct Shape
{
    Vector2 Center;
    Vector2 Right{1, 0}; // the direction of its sides, of length 1
    Vector2 Half;        // of the sides
    float Radius = 0;

    bool operator==(const Shape&) const = default;
};

// A shape in the plane that queries find and bodies touch. It follows its object at once; inactive and disabled ones
// are skipped.
class Collider : public Component
{
public:
    bool IsTrigger = false; // reports contacts without pushing
    Vector2 Offset;

    Action<Collider*> Entered; // contacts reach both sides
    Action<Collider*> Left;

    virtual Shape GetShape() const = 0; // in the world

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    Shape Place(Vector2 half, float radius) const;

private:
    friend class Physics;
    b2Fixture* _fixture = nullptr;
    Shape _built; // what the fixture was made from, relative to its body

protected:
    FIELDS(IsTrigger, Offset, Entered, Left)
};

class BoxCollider : public Collider
{
public:
    Vector2 Size{1, 1};
    Shape GetShape() const override { return Place(Size * 0.5f, 0); }

private:
    FIELDS_OF(Collider, Size)
};

class CircleCollider : public Collider
{
public:
    float Radius = 0.5f;
    Shape GetShape() const override { return Place({}, Radius); }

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
    friend class Physics;
    b2Body* _body = nullptr; // while it works
    Vector2 _placed;         // where the last step left it; code may have moved it since
    float _turned = 0;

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
