#pragma once

#include "game/solitaire/cards/Card.h"

#include "engine/drawing/SpriteRenderer.h"

namespace Solitaire
{
// Hits every card that it touches, out of those that lay open when it came.
class Burst : public Component
{
public:
    void OnStarted() override;

protected:
    float _size = 2; // radius
    Vector2 _explosionDirection{0, 1};
    float _explosionForce = 4;
    bool _randomizeExplosionDir = false; // else away from the burst
    std::string _contactFilter = "Piece";

    void CheckCollisions();

    FIELDS(_size, _explosionDirection, _explosionForce, _randomizeExplosionDir, _contactFilter)

private:
    std::vector<Ref<Card>> _hittableCards;

    void CalcHittableCards();
    void OnHit(const Card& card) const;
    Vector2 GetExplosionDirection(const Card& card) const;
};

// Flies in a straight line.
class FlyingBurst : public Burst
{
public:
    void OnStarted() override;
    void Update() override;

protected:
    float _speed = 1; // units a second
    Vector2 _destOffset;

    FIELDS_OF(Burst, _speed, _destOffset)

private:
    Vector2 _dest;
};

class HorizontalBurst : public FlyingBurst
{
private:
    FIELDS_OF(FlyingBurst)
};

class VerticalBurst : public FlyingBurst
{
public:
    VerticalBurst() { _destOffset = {0, 20}; }

private:
    FIELDS_OF(FlyingBurst)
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
    float _elapsedTime = 0;

    FIELDS_OF(Burst, _maxSize, _growTime, _effects, _fadeoutTime, _sprites)
};
}
