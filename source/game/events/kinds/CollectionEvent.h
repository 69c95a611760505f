#pragma once

#include "CollectionEventDataScriptableObject.h"
#include "EventWithLadder.h"

namespace Common
{
class CollectionEventSaveData : public SaveDataWithSteps<CollectionEventStepSaveData>
{
public:
    int PreviousMeterProgress = 0;      // what the event's dialog last showed
    bool LeaderboardMode = false;       // all steps are done, and the event goes on on its leaderboard
    std::string LeaderboardModeEventId; // of that one, whatever the event names since
    bool HasShownTeaserPopup = false;
    FIELDS_OF(SaveDataWithSteps, PreviousMeterProgress, LeaderboardMode, LeaderboardModeEventId, HasShownTeaserPopup)

    void KeepOnlyGains() override { HasShownTeaserPopup = false; }
    bool UpgradeSaveData(); // true when it was an old record
};

class CollectionEvent : public EventWithLadder<CollectionEventSaveData>
{
public:
    CollectionEventSaveData& CollectionEventProgress() { return _eventProgress; }
    const CollectionEventSaveData& CollectionEventProgress() const { return _eventProgress; }

    bool AutomaticallyGiveRewards() const override { return _automaticallyGiveRewards; }
    void OnRead() override;

protected:
    void LoadInternal(const BaseEventDataScriptableObject& eventData) override;

private:
    bool _automaticallyGiveRewards = true;
};
}
