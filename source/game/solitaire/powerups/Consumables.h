#pragma once

#include "Burst.h"

#include "game/levelkit/powerups/Sweep.h"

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

class SweepConsumable : public Sweep
{
private:
    void OnAnimationComplete() override;

    FIELDS_OF(Sweep)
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
