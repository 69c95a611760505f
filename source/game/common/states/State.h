#pragma once

#include "engine/world/Component.h"

namespace Common
{
class StateMachine;

// One behaviour out of the set that a state machine moves through.
class State : public Component
{
public:
    virtual void OnEnter() = 0;
    virtual void OnExit() = 0;
    virtual void OnStateUpdate() = 0;

protected:
    Ref<StateMachine> _stateMachine; // asked for the next state
    FIELDS(_stateMachine)
};
}
