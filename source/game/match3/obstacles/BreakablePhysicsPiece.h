/*
 * Holds the settings and state of a part that only shows its colour until Break throws it; Update
 * ends the flight.
 */
#pragma once

#include "engine/world/Component.h"
#include "game/match3/pieces/PieceTypePairs.h"

class Body;
class SpriteRenderer;

namespace Match3
{
// A part of an obstacle that is thrown off the board when it breaks.
class BreakablePhysicsPiece : public Component
{
public:
    void SetVisuals(PieceType color);
    void Show();
    bool IsShowing() const;
    // Also serves for layers that a crate doesn't need from the start.
    void Hide();
    void Break();

    void Update() override;

private:
    Ref<SpriteRenderer> _spriteRenderer;
    Ref<Body> _rigidBody;
    // Turns either way with the same chance.
    float _torque = 100;
    float _force = 100;
    float _gravityScale = 1;
    // Time from Break to Hide, and the length of the fade: at 0.25 of 0.5 the alpha is one half.
    float _timeToHide = 0.5f;
    bool _lowerAlphaWithLifetime = true;
    std::vector<PieceTypeSpritePair> _breakableSpriteLib;
    Asset<Template> _onMatchedEffectPrefab;
    PieceType _color = PieceType::NONE;
    // Grows only while _breaking is set.
    float _timeHiding = 0;
    bool _breaking = false;

    Vector2 GetForce() const; // upwards, leaning to either side
    float GetTorque() const;

    FIELDS(_spriteRenderer, _rigidBody, _torque, _force, _gravityScale, _timeToHide, _lowerAlphaWithLifetime,
           _breakableSpriteLib, _onMatchedEffectPrefab)
};
}
