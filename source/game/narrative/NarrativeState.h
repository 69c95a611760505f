/*
 * Splits a story's flow into states that share one runner. Ordered states supply DoStep, a call to
 * the runner, and GoOn, which says what follows, while their base counts the orders. Which stage
 * is on is known to the runner alone, so the same states serve every stage.
 */
#pragma once

#include "NarrativeRunner.h"

#include "game/common/states/StateMachine.h"

// How a story goes from stage to stage.
namespace Common::NarrativeKit
{
class NarrativeState : public State
{
public:
    void OnEnter() override {}
    void OnExit() override {}

    // The runner is used without a check later, so a state must sit within its hierarchy.
    void OnCreated() override { _narrativeRunner = GetInParents<NarrativeRunner>(); }

protected:
    Ref<NarrativeRunner> _narrativeRunner;

    FIELDS_OF(State)
};

// One step of the runner in all its orders, each begun when nothing moves any more; the first that nobody has ends it.
class OrderedNarrativeState : public NarrativeState
{
public:
    void OnEnter() override;
    void OnStateUpdate() override;

private:
    // Back to 0 on each entry, as the same state object is entered again for later stages.
    int _actionOrder = 0;

    virtual bool DoStep(int order) = 0;
    virtual void GoOn() = 0;
};

class EnterNarrativeState : public NarrativeState
{
public:
    void OnStateUpdate() override;
};

class StageSetUpNarrativeState : public OrderedNarrativeState
{
    bool DoStep(int order) override { return _narrativeRunner->OnStageSetup(order); }
    void GoOn() override;
};

class StageBeginNarrativeState : public OrderedNarrativeState
{
    bool DoStep(int order) override { return _narrativeRunner->OnStageBegin(order); }
    void GoOn() override;
};

class WaitForInputNarrativeState : public NarrativeState
{
public:
    void OnStateUpdate() override;
};

class TriggerNextNarrativeState : public OrderedNarrativeState
{
    bool DoStep(int order) override { return _narrativeRunner->OnTriggerNext(order); }
    void GoOn() override;
};

class StageEndNarrativeState : public NarrativeState
{
public:
    // Done on entering and not in the update, because each call moves the story on by one stage.
    void OnEnter() override { _narrativeRunner->OnStageEnd(); }
    void OnStateUpdate() override;
};

class ExitNarrativeState : public OrderedNarrativeState
{
    bool DoStep(int order) override { return _narrativeRunner->OnExit(order); }
    void GoOn() override { _narrativeRunner->OnExitComplete(); }
};
}
