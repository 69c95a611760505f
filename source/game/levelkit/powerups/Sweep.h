#pragma once

#include "Burst.h"
#include "Effect.h"

#include "engine/animation/Animator.h"

// Brings a burst to the edge of the screen, and waits there until it has flown.
class Sweep : public Effect
{
public:
    void Update() override;

protected:
    Ref<Burst> _burst;
    Ref<Animator> _animator;

    void OnStrike() override;

    FIELDS_OF(Effect, _burst, _animator)
};

// Along a row.
class HorizontalSweep : public Sweep
{
public:
    enum class AnimationStates
    {
        NONE,
        SHOW,
        SWEEPING,
        DONE
    };

protected:
    FIELDS_OF(Sweep)
};

// Along a column, by a cannon that has to leave afterwards.
class VerticalSweep : public Sweep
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

protected:
    int GetDoneState() const override { return static_cast<int>(AnimationStates::DONE); }

    FIELDS_OF(Sweep)
};
