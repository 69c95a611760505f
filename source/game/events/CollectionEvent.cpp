/*
 * Keeps what is collected in the steps of a run and hands it out as a StepLadder to reckon with.
 * The ladder is a copy: whoever changes it gives it back with SetLadder and saves the event
 * himself, for only the upgrade of an old record is saved here.
 */
#include "CollectionEvent.h"

#include "engine/core/Log.h"

#include <algorithm>

namespace Common
{
bool CollectionEventSaveData::UpgradeSaveData()
{
    bool hasMoved = false;
    for (CollectionEventStepSaveData& step : EventGoalProgress)
    {
        // The first step without a positive old amount ends the move; those after it aren't looked
        // at.
        if (step.StepGoals.empty() || step.StepGoals.front().GoalRequirement <= 0)
            break;
        // An old 7 becomes StepGoal 7 and leaves -1, so that the next read stops here and doesn't
        // put the old amount over a newer one.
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
    BaseEvent::LoadInternal(eventData);
}

void CollectionEvent::OnRead()
{
    if (_eventProgress.UpgradeSaveData())
        Save();
}

StepLadder CollectionEvent::GetLadder(const CollectionEventDataScriptableObject& eventData) const
{
    StepLadder ladder;
    // The event's steps lead: the record needs at least as many, and what it has beyond them stays
    // out of the ladder.
    for (std::size_t index = 0; index < eventData.CollectionEventSteps().size(); ++index)
    {
        const CollectionEventStepSaveData& progress = _eventProgress.EventGoalProgress[index];
        ladder.Steps.push_back(
            {eventData.CollectionEventSteps()[index].StepGoal(), progress.StepGoal, progress.StepRewardGiven});
    }
    return ladder;
}

void CollectionEvent::SetLadder(const StepLadder& ladder)
{
    // Only amounts go back; the marks of paid rewards stay those of the record.
    for (std::size_t index = 0; index < ladder.Steps.size(); ++index)
        _eventProgress.EventGoalProgress[index].StepGoal = ladder.Steps[index].Amount;
}

void CollectionEvent::RecalculateProgressForOverride(const BaseEventDataScriptableObject& eventData)
{
    StepLadder ladder = GetLadder(static_cast<const CollectionEventDataScriptableObject&>(eventData));
    ladder.PourAgain();
    SetLadder(ladder);
    // Without the steps that were still open, nothing is left to do.
    if (std::ranges::all_of(ladder.Steps, &StepLadder::Step::IsRewarded))
        _eventProgress.Completed = true;
}

void CollectionEvent::UpdateStepProgress(int stepIndex, int amountToAdd)
{
    _eventProgress.EventGoalProgress.at(static_cast<std::size_t>(stepIndex)).StepGoal += amountToAdd;
}

int CollectionEvent::GetCumulativeStepProgress(int stepIndex) const
{
    const int count = static_cast<int>(_eventProgress.EventGoalProgress.size());
    if (stepIndex < 0 || stepIndex >= count)
        return -1;
    // Amounts of 5, 3 and 0 give 8 for step 1 and also for step 2.
    int sum = 0;
    for (int index = 0; index <= stepIndex; ++index)
        sum += _eventProgress.EventGoalProgress[static_cast<std::size_t>(index)].StepGoal;
    return sum;
}
}
