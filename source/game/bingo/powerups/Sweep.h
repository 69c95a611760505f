#pragma once

#include "Effect.h"

#include "engine/animation/Animator.h"

namespace Bingo
{
// Flies across the card and matches every square that it touches.
class Burst : public Component
{
public:
    void OnStarted() override;
    void Update() override;

protected:
    float _size = 0.4f; // radius
    float _speed = 1;   // units a second
    Vector2 _destOffset;

    FIELDS(_size, _speed, _destOffset)

private:
    Vector2 _dest;
    std::vector<Ref<Tile>> _tilesHit;

    void CheckCollisions();
    static void OnHit(Tile& tile);
};

class HorizontalBurst : public Burst
{
private:
    FIELDS_OF(Burst)
};

class VerticalBurst : public Burst
{
public:
    VerticalBurst() { _destOffset = {0, -20}; } // it comes from above

private:
    FIELDS_OF(Burst)
};

// Brings a burst to the edge of the screen, and waits there until it has flown.
class Sweep : public Effect
{
public:
    void Update() override;

protected:
    Ref<Burst> _burst;
    Ref<Animator> _animator;

    void OnStrike() override;
    void OnAnimationComplete() override;

    FIELDS_OF(Effect, _burst, _animator)
};

class HorizontalSweepConsumable : public Sweep
{
public:
    enum class AnimationStates
    {
        NONE,
        SHOW,
        SWEEPING,
        DONE
    };

private:
    FIELDS_OF(Sweep)
};

class VerticalSweepConsumable : public Sweep
{
public:
    enum class AnimationStates
    {
        NONE,
        SHOW,
        SWEEPING,
        REMOVE,
        DONE
    };

private:
    int GetDoneState() const override { return static_cast<int>(AnimationStates::DONE); }

    FIELDS_OF(Sweep)
};
}
