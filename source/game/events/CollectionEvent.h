#pragma once

#include "BaseEvent.h"
#include "CollectionEventDataScriptableObject.h"
#include "StepLadder.h"

namespace Common
{
struct CollectionEventStepSaveData : BaseEventStepSaveData
{
    std::vector<EventGoalParameter> StepGoals; // the amount, in old records
    int StepGoal = 0;                          // the amount collected
    FIELDS_OF(BaseEventStepSaveData, StepGoals, StepGoal)
};

class CollectionEventSaveData : public BaseEventSaveData
{
public:
    std::vector<CollectionEventStepSaveData> EventGoalProgress;
    int PreviousMeterProgress = 0; // what the event's dialog last showed
    bool LeaderboardMode = false;  // all steps are done, and the event goes on on its leaderboard
    bool HasShownTeaserPopup = false;
    FIELDS_OF(BaseEventSaveData, EventGoalProgress, PreviousMeterProgress, LeaderboardMode, HasShownTeaserPopup)

    ItemView<BaseEventStepSaveData> BaseEventGoalProgress() override
    {
        return ItemView<BaseEventStepSaveData>(EventGoalProgress);
    }
    void CreateSaveDataInternal(int numSteps) override { EventGoalProgress.resize(numSteps); }
    bool UpgradeSaveData(); // true when it was an old record
};

class CollectionEvent : public EventWithRecord<CollectionEventSaveData>
{
public:
    CollectionEventSaveData& CollectionEventProgress() { return _eventProgress; }
    const CollectionEventSaveData& CollectionEventProgress() const { return _eventProgress; }

    bool AutomaticallyGiveRewards() const override { return _automaticallyGiveRewards; }
    bool FinishesEndingAutomatically() const override { return true; }
    void RecalculateProgressForOverride(const BaseEventDataScriptableObject& eventData) override;
    void OnRead() override;

    // The steps with what is collected in each, to change and to give back.
    StepLadder GetLadder(const CollectionEventDataScriptableObject& eventData) const;
    void SetLadder(const StepLadder& ladder);
    void UpdateStepProgress(int stepIndex, int amountToAdd);
    int GetCumulativeStepProgress(int stepIndex) const; // of the steps up to this one; -1 for one that doesn't exist

protected:
    void LoadInternal(const BaseEventDataScriptableObject& eventData) override;

private:
    bool _automaticallyGiveRewards = true;
};
}
