/*
 * Describes the bursts of the card game on top of the shared one, which brings the size and the
 * search for contacts. This layer adds which cards may be hit and how they fly; the variants below
 * differ in how they move or grow.
 */
#pragma once

#include "game/solitaire/cards/Card.h"

#include "engine/drawing/Layers.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/levelkit/powerups/Burst.h"

namespace Solitaire
{
// Hits every card that it touches, out of those that lay open when it came.
class Burst : public ::Burst
{
public:
    // The size belongs to the base class, so it is set in the body and not in an initializer.
    Burst() { _size = 2; }
    void OnStarted() override;

protected:
    Vector2 _explosionDirection{0, 1};
    // The length of the push; the direction is normalized before, so its own length doesn't
    // matter.
    float _explosionForce = 4;
    bool _randomizeExplosionDir = false; // else away from the burst
    LayerName _contactFilter = "Piece";

    FIELDS_OF(::Burst, _explosionDirection, _explosionForce, _randomizeExplosionDir, _contactFilter)

private:
    // Held as references, since cards may go while the burst is still under way.
    std::vector<Ref<Card>> _hittableCards;

    void CalcHittableCards();
    std::uint32_t GetContactMask() const override { return Layers::Mask(_contactFilter); }
    void OnTouch(const Collider& what) override;
    void OnHit(const Card& card) const;
    Vector2 GetExplosionDirection(const Card& card) const;
};

class HorizontalBurst : public Flying<Burst>
{
private:
    FIELDS_OF(Flying<Burst>)
};

class VerticalBurst : public Flying<Burst>
{
public:
    VerticalBurst() { _destOffset = {0, 20}; }

private:
    FIELDS_OF(Flying<Burst>)
};

// Grows on the spot and fades.
class RadialBurst : public Burst
{
public:
    void OnCreated() override;
    void Update() override;

private:
    float _maxSize = 3;
    float _growTime = 0.5f;
    Ref<Object> _effects;
    float _fadeoutTime = 0.5f;
    std::vector<Ref<SpriteRenderer>> _sprites;
    // Seconds since the burst came, through growth and fade alike.
    float _elapsedTime = 0;

    FIELDS_OF(Burst, _maxSize, _growTime, _effects, _fadeoutTime, _sprites)
};
}
