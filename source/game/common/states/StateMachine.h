#pragma once

#include "State.h"

#include "engine/core/TypeName.h"

namespace Common
{
// Runs one of its states at a time. A state may ask for the next one from inside its own steps: that one is entered
// before the request returns.
class StateMachine : public Component
{
public:
    Ref<State> CurrentState;

    // None leaves the machine idle. The state that is current already is left and entered again.
    void SetState(State* state);

    // The first of its states that is a T.
    template <class T>
    T* GetState() const;
    template <class T>
    void SetState();

    void OnStarted() override;
    void Update() override;

private:
    std::vector<Ref<State>> _allStates;
    Ref<State> _initialState;

    static void ReportMissing(const std::string& type);

    FIELDS(_allStates, _initialState)
    WATCH(CurrentState)
};

template <class T>
T* StateMachine::GetState() const
{
    for (const Ref<State>& state : _allStates)
        if (T* wanted = dynamic_cast<T*>(state.Get()))
            return wanted;
    return nullptr;
}

template <class T>
void StateMachine::SetState()
{
    if (T* state = GetState<T>())
        SetState(state);
    else
        ReportMissing(TypeName<T>());
}
}
