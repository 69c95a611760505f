/*
 * Drives one state at a time: the start enters the initial one, and each update runs the current
 * one.
 */
#include "StateMachine.h"

#include "engine/core/Log.h"

REGISTER_COMPONENT(Common::StateMachine)

namespace Common
{
void StateMachine::SetState(State* state)
{
    if (CurrentState)
        CurrentState->OnExit();
    // Set before OnEnter, so that a state that asks for another while it is entered is itself left
    // first.
    CurrentState = state;
    if (state)
        state->OnEnter();
}

void StateMachine::OnStarted()
{
    if (_initialState)
        SetState(_initialState);
}

void StateMachine::Update()
{
    if (CurrentState)
        CurrentState->OnStateUpdate();
}

void StateMachine::ReportMissing(const std::string& type)
{
    Log::Error("StateMachine cannot find state: {}", type);
}
}
