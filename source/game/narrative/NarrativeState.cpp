/*
 * Moves a story along: enter, then set up, begin, wait for input, trigger next and end for each
 * stage, and exit after the last. Each state calls the runner for the work and picks the state
 * that follows.
 */
#include "NarrativeState.h"

#include "engine/interface/Pointer.h"
#include "engine/interface/Tap.h"
#include "game/common/utilities/Utilities.h"

REGISTER_COMPONENT(Common::NarrativeKit::EnterNarrativeState)
REGISTER_COMPONENT(Common::NarrativeKit::StageSetUpNarrativeState)
REGISTER_COMPONENT(Common::NarrativeKit::StageBeginNarrativeState)
REGISTER_COMPONENT(Common::NarrativeKit::WaitForInputNarrativeState)
REGISTER_COMPONENT(Common::NarrativeKit::TriggerNextNarrativeState)
REGISTER_COMPONENT(Common::NarrativeKit::StageEndNarrativeState)
REGISTER_COMPONENT(Common::NarrativeKit::ExitNarrativeState)

namespace Common::NarrativeKit
{
void OrderedNarrativeState::OnEnter()
{
    _actionOrder = 0;
    DoStep(0);
}

// The order goes up only when nothing moves. The answer for order 0 is not looked at, so with
// parts in 1 and 2 alone, 0 is empty, 1 and 2 are done, and 3 ends the step.
void OrderedNarrativeState::OnStateUpdate()
{
    if (_narrativeRunner->CanAdvance() && !DoStep(++_actionOrder))
        GoOn();
}

void EnterNarrativeState::OnStateUpdate()
{
    // Waits for Init, by which time the manager has added the listeners that OnEnter calls.
    if (!_narrativeRunner->IsSetup())
        return;
    _narrativeRunner->OnEnter();
    _stateMachine->SetState<StageSetUpNarrativeState>();
}

void StageSetUpNarrativeState::GoOn()
{
    _stateMachine->SetState<StageBeginNarrativeState>();
}

void StageBeginNarrativeState::GoOn()
{
    _stateMachine->SetState<WaitForInputNarrativeState>();
}

void WaitForInputNarrativeState::OnStateUpdate()
{
    if (Utilities::MouseDown() && Pointer::GetTap().MayCost(Cost::Little, _narrativeRunner->ShownSince()))
        _stateMachine->SetState<TriggerNextNarrativeState>();
}

void TriggerNextNarrativeState::GoOn()
{
    _stateMachine->SetState<StageEndNarrativeState>();
}

void StageEndNarrativeState::OnStateUpdate()
{
    // Backgrounds may still be fading out from OnStageEnd, and the next setup would lose its own
    // fade if it came before they are done.
    if (!_narrativeRunner->CanAdvance())
        return;
    if (_narrativeRunner->IsLastStage())
        _stateMachine->SetState<ExitNarrativeState>();
    else
        _stateMachine->SetState<StageSetUpNarrativeState>();
}
}
