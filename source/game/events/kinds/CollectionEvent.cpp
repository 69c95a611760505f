/*
 * Carries old step records over into the present form, and takes from the event's data whether
 * rewards are given automatically. OnRead saves only if something was carried over.
 */
#include "CollectionEvent.h"

#include "engine/core/Log.h"

namespace Common
{
bool CollectionEventSaveData::UpgradeSaveData()
{
    bool hasMoved = false;
    for (CollectionEventStepSaveData& step : EventGoalProgress)
    {
        // Steps fill in order, so the first one without an old amount ends the search.
        if (step.StepGoals.empty() || step.StepGoals.front().GoalRequirement <= 0)
            break;
        // An old amount of 7 moves to StepGoal and leaves -1 behind, which fails the test above,
        // so a later reading can't overwrite newer progress.
        step.StepGoal = std::exchange(step.StepGoals.front().GoalRequirement, -1);
        hasMoved = true;
    }
    if (hasMoved)
        Log::Info("<color=cyan>[CollectionEventSaveData]</color> Save data upgraded, dumping:\n{}",
                  Json::Write(*this, Json::Form::Indented));
    return hasMoved;
}

void CollectionEvent::LoadInternal(const BaseEventDataScriptableObject& eventData)
{
    _automaticallyGiveRewards =
        static_cast<const CollectionEventDataScriptableObject&>(eventData).AutomaticallyGiveRewards();
    EventWithLadder::LoadInternal(eventData);
}

void CollectionEvent::OnRead()
{
    if (_eventProgress.UpgradeSaveData())
        Save();
}
}
