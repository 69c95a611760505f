/*
 * Shows a part of an obstacle until Break hands it to physics. Update then measures the flight,
 * fades the sprite and finally hides the part, whose object stays alive.
 */
#include "BreakablePhysicsPiece.h"

#include "engine/core/Random.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/world/Clock.h"
#include "engine/world/Physics.h"
#include "engine/world/Body.h"
#include "game/match3/effects/PieceTypeParticleRecolorer.h"

REGISTER_COMPONENT(Match3::BreakablePhysicsPiece)

namespace Match3
{
void BreakablePhysicsPiece::SetVisuals(PieceType color)
{
    _color = color;
    // A colour without a sprite keeps the old picture, but Break still uses it for the particles.
    if (const auto* pair = PieceTypeSpritePair::GetPairFromList(color, _breakableSpriteLib))
        _spriteRenderer->Sprite = pair->_sprite;
}

void BreakablePhysicsPiece::Show()
{
    _spriteRenderer->SetEnabled(true);
}

bool BreakablePhysicsPiece::IsShowing() const
{
    return _spriteRenderer->IsEnabled();
}

void BreakablePhysicsPiece::Hide()
{
    _spriteRenderer->SetEnabled(false);
    // Otherwise the hidden part would go on falling.
    _rigidBody->SetVelocity({});
    _rigidBody->SetKinematic(true);
}

void BreakablePhysicsPiece::Break()
{
    PieceTypeParticleRecolorer::Create(_onMatchedEffectPrefab, _color, GetObject().GetPosition());
    _breaking = true;
    _spriteRenderer->SortingLayer = "GameElementTop"; // it flies past the pieces
    _rigidBody->GravityScale = _gravityScale;
    // Forces don't move a kinematic body, so this has to come before the push.
    _rigidBody->SetKinematic(false);
    _rigidBody->AddForce(GetForce());
    _rigidBody->Spin(GetTorque());
}

Vector2 BreakablePhysicsPiece::GetForce() const
{
    // Sideways is at most half of upwards, so the throw leans no more than about 27 degrees, and
    // normalizing keeps its strength at _force.
    return Vector2{Random::Looks().Real(-0.5f, 0.5f), 1}.Normalized() * _force;
}

float BreakablePhysicsPiece::GetTorque() const
{
    return Random::Looks().Chance(0.5f) ? _torque : -_torque;
}

void BreakablePhysicsPiece::Update()
{
    if (!_breaking)
        return;
    _timeHiding += Clock::GetFrameTime();
    if (_timeHiding >= _timeToHide)
    {
        _breaking = false;
        Hide();
    }
    else if (_lowerAlphaWithLifetime)
        _spriteRenderer->Tint.A = 1 - _timeHiding / _timeToHide;
}
}
