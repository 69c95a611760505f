/*
 * Tells whether a ball has settled, and cuts its spin short, by the state that its state machine
 * is in.
 */
#include "BingoBall.h"

#include "BingoBallStates.h"

REGISTER_COMPONENT(Bingo::BingoBall)

namespace Bingo
{
bool BingoBall::IsAtRest() const
{
    return _stateMachine->CurrentState && !dynamic_cast<SpinningBallState*>(_stateMachine->CurrentState.Get());
}

void BingoBall::InterruptSpin()
{
    if (auto* spinning = dynamic_cast<SpinningBallState*>(_stateMachine->CurrentState.Get()))
        spinning->Interrupt();
}
}
