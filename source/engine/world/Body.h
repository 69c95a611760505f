#pragma once

#include "Component.h"
#include "engine/core/Vector.h"
#include "engine/drawing/Layers.h"

class b2Body;

// Moves its object by forces, and by the other bodies that its colliders meet.
class Body : public Component
{
public:
    bool IsKinematic = false; // moved by code only
    float GravityScale = 1;
    float Mass = 1;
    float Bounce = 0;
    float Friction = 0.4f;
    std::vector<LayerName> Touches; // layers whose colliders it bumps into; all when empty

    void SetKinematic(bool kinematic);
    void Push(Vector2 impulse);
    void AddForce(Vector2 force); // for one physics step
    void Spin(float impulse);
    Vector2 GetVelocity() const;
    void SetVelocity(Vector2 velocity);
    bool IsAtRest() const; // lies still on what holds it, which may carry it along; at the top of its way it doesn't

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Physics;
    b2Body* _body = nullptr;    // while it works
    std::uint32_t _touched = 0; // the mask of these layers
    Vector2 _placed;            // where the last step left it; code may have moved it since
    float _turned = 0;
    float _stillTime = 0;

    FIELDS(IsKinematic, GravityScale, Mass, Bounce, Friction, Touches)
};
