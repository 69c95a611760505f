#pragma once

#include "Burst.h"

#include "engine/animation/Animator.h"
#include "game/levelkit/powerups/Effect.h"

namespace Solitaire
{
// Knocks one card off the board.
class HammerConsumable : public Effect
{
public:
    enum class AnimationStates
    {
        NONE,
        SHOWING_HAMMER,
        REMOVING_HAMMER,
        DONE
    };

    Ref<Solitaire::Card> Card;
    Action<> AnimationCompleteCallback; // it has struck

private:
    void OnStrike() override;

    FIELDS_OF(Effect)
};

// Brings a burst to the edge of the screen, and waits there until it has flown.
class SweepConsumable : public Effect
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

class HorizontalSweepConsumable : public SweepConsumable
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
    FIELDS_OF(SweepConsumable)
};

class VerticalSweepConsumable : public SweepConsumable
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

    FIELDS_OF(SweepConsumable)
};
}
