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

// A run of an event whose steps are filled one after another.
template <class SaveData>
class EventWithLadder : public EventWithRecord<SaveData>
{
public:
    // The steps with what is collected in each.
    StepLadder GetLadder(const BaseEventDataScriptableObject& eventData) const
    {
        StepLadder ladder;
        const ItemView<const BaseEventStepData> steps = eventData.BaseEventSteps();
        for (int index = 0; index < steps.Count(); ++index)
        {
            const CollectionEventStepSaveData& progress = GetSteps()[static_cast<std::size_t>(index)];
            ladder.Steps.push_back({steps[index].StepGoal(), progress.StepGoal, progress.StepRewardGiven});
        }
        return ladder;
    }
    bool IsStepFull(const BaseEventDataScriptableObject& eventData, int stepIndex) const
    {
        return GetSteps().at(static_cast<std::size_t>(stepIndex)).StepGoal >=
               eventData.BaseEventSteps()[stepIndex].StepGoal();
    }
    int GetCumulativeStepProgress(int stepIndex) const // of the steps up to this one; -1 for one that doesn't exist
    {
        StepLadder ladder;
        for (const CollectionEventStepSaveData& step : GetSteps())
            ladder.Steps.push_back({0, step.StepGoal});
        return ladder.CumulativeAmount(stepIndex);
    }

    StepLadder::Poured Pour(const BaseEventDataScriptableObject& eventData, int amount)
    {
        StepLadder ladder = GetLadder(eventData);
        const StepLadder::Poured poured = ladder.Pour(amount);
        SetLadder(ladder);
        return poured;
    }
    void RecalculateProgressForOverride(const BaseEventDataScriptableObject& eventData) override
    {
        StepLadder ladder = GetLadder(eventData);
        ladder.PourAgain();
        SetLadder(ladder);
        // Without the steps that were still open, nothing is left to do.
        this->_eventProgress.Completed = std::ranges::all_of(ladder.Steps, &StepLadder::Step::IsRewarded);
    }

private:
    const std::vector<CollectionEventStepSaveData>& GetSteps() const { return this->_eventProgress.EventGoalProgress; }
    void SetLadder(const StepLadder& ladder)
    {
        for (std::size_t index = 0; index < ladder.Steps.size(); ++index)
            this->_eventProgress.EventGoalProgress[index].StepGoal = ladder.Steps[index].Amount;
    }
};
}
