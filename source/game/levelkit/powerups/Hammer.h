#pragma once

#include "Effect.h"

// Strikes one thing on the table.
class Hammer : public Effect
{
public:
    enum class AnimationStates
    {
        NONE,
        SHOWING_HAMMER,
        REMOVING_HAMMER,
        DONE
    };

    Action<> AnimationCompleteCallback; // it has struck

protected:
    virtual void Hit() = 0;

    FIELDS_OF(Effect)

private:
    void OnStrike() override;
};
