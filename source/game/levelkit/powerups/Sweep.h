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
