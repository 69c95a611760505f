/*
 * Ties the strike and the end of an effect to two states of its animation.
 */
#include "Effect.h"

void Effect::OnCreated()
{
    _animationHandler->AddListener(STRIKE_STATE, this, &Effect::OnStrike);
    _animationHandler->AddListener(GetDoneState(), this, &Effect::OnAnimationComplete);
}
