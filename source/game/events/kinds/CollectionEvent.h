#pragma once

#include "CollectionEventDataScriptableObject.h"
#include "EventWithLadder.h"

namespace Common
{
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

class CollectionEvent : public EventWithLadder<CollectionEventSaveData, CollectionEventDataScriptableObject>
{
public:
    CollectionEventSaveData& CollectionEventProgress() { return _eventProgress; }
    const CollectionEventSaveData& CollectionEventProgress() const { return _eventProgress; }

    bool AutomaticallyGiveRewards() const override { return _automaticallyGiveRewards; }
    bool FinishesEndingAutomatically() const override { return true; }
    void OnRead() override;

protected:
    void LoadInternal(const BaseEventDataScriptableObject& eventData) override;

private:
    bool _automaticallyGiveRewards = true;
};
}
