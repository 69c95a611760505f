/*
 * Moves a broken piece by hand, with its own speed, gravity and spin, and fades it until it is
 * destroyed. Nothing moves before Break.
 */
#include "CardBreakablePiece.h"

#include "engine/core/Random.h"
#include "engine/world/Clock.h"

REGISTER_COMPONENT(CardBreakablePiece)

namespace
{
constexpr float PushTime = 1.0f / 60;
constexpr float Gravity = 9.8f;
}

void CardBreakablePiece::Break()
{
    _breaking = true;
    // The force acts for one sixtieth of a second: the default 100 gives a speed of about 1.67.
    _velocity = GetForce() * PushTime;
    _spin = GetTorque();
}

Vector2 CardBreakablePiece::GetForce() const
{
    return Vector2{Random::Looks().Real(-0.5f, 0.5f), 1}.Normalized() * _force;
}

float CardBreakablePiece::GetTorque() const
{
    return Random::Looks().Chance(0.5f) ? _torque : -_torque;
}

void CardBreakablePiece::Update()
{
    if (!_breaking)
        return;
    const float time = Clock::GetFrameTime();
    _timeHiding += time;
    if (_timeHiding >= _timeToHide)
        return GetObject().Destroy();
    _velocity.Y -= Gravity * _gravityScale * time;
    GetObject().SetPosition(GetObject().GetPosition() + _velocity * time);
    GetObject().SetRotation(GetObject().GetRotation() + _spin * time);
    // No division by zero: with no time to hide, the piece has already been destroyed above.
    _spriteRenderer->Tint.A = 1 - _timeHiding / _timeToHide;
}
