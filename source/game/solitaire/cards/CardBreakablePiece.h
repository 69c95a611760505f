#pragma once

#include "engine/drawing/SpriteRenderer.h"

// A plank over a card. Once broken it jumps off, falls and fades.
class CardBreakablePiece : public Component
{
public:
    void Break();
    void Update() override;

private:
    float _gravityScale = 1;
    float _force = 100;  // of one push
    float _torque = 100; // to either side
    Ref<SpriteRenderer> _spriteRenderer;
    bool _breaking = false;
    float _timeToHide = 1;
    float _timeHiding = 0;
    Vector2 _velocity;
    float _spin = 0;

    Vector2 GetForce() const;
    float GetTorque() const;

    FIELDS(_gravityScale, _force, _torque, _spriteRenderer, _timeToHide)
};
