#pragma once

#include "StepLadder.h"

#include "game/events/BaseEvent.h"

namespace Common
{
struct CollectionEventStepSaveData : BaseEventStepSaveData
{
    std::vector<EventGoalParameter> StepGoals; // the amount, in old records
    int StepGoal = 0;                          // the amount collected
    FIELDS_OF(BaseEventStepSaveData, StepGoals, StepGoal)
};

// An event whose steps are filled one after another.
template <class SaveData, class EventData>
class EventWithLadder : public EventWithRecord<SaveData>
{
public:
    // The steps with what is collected in each, to change and to give back.
    StepLadder GetLadder(const EventData& eventData) const
    {
        StepLadder ladder;
        const auto& steps = eventData.CollectionEventSteps();
        for (std::size_t index = 0; index < steps.size(); ++index)
        {
            const CollectionEventStepSaveData& progress = this->_eventProgress.EventGoalProgress[index];
            ladder.Steps.push_back({steps[index].StepGoal(), progress.StepGoal, progress.StepRewardGiven});
        }
        return ladder;
    }
    void SetLadder(const StepLadder& ladder)
    {
        for (std::size_t index = 0; index < ladder.Steps.size(); ++index)
            this->_eventProgress.EventGoalProgress[index].StepGoal = ladder.Steps[index].Amount;
    }
    int GetCumulativeStepProgress(int stepIndex) const // of the steps up to this one; -1 for one that doesn't exist
    {
        StepLadder ladder;
        for (const CollectionEventStepSaveData& step : this->_eventProgress.EventGoalProgress)
            ladder.Steps.push_back({0, step.StepGoal});
        return ladder.CumulativeAmount(stepIndex);
    }

    void RecalculateProgressForOverride(const BaseEventDataScriptableObject& eventData) override
    {
        StepLadder ladder = GetLadder(static_cast<const EventData&>(eventData));
        ladder.PourAgain();
        SetLadder(ladder);
        // Without the steps that were still open, nothing is left to do.
        if (std::ranges::all_of(ladder.Steps, &StepLadder::Step::IsRewarded))
            this->_eventProgress.Completed = true;
    }
};
}
