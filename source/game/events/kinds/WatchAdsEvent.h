#pragma once

#include "EventWithLadder.h"

namespace Common
{
class WatchAdsEventSaveData : public SaveDataWithSteps<CollectionEventStepSaveData>
{
public:
    int PreviousMeterProgress = 0; // what the event's dialog last showed
    std::string AdCooldownEndTimeUTC = "0001-01-01 00:00:00Z";
    FIELDS_OF(SaveDataWithSteps, PreviousMeterProgress, AdCooldownEndTimeUTC)

    void SetAdCooldownEndTime(TimeSpan fromNow);
    DateTime GetAdCooldownEndTime() const; // none yet: the first of all dates
};

class WatchAdsEvent : public EventWithLadder<WatchAdsEventSaveData>
{
public:
    WatchAdsEventSaveData& TypedEventProgress() { return _eventProgress; }

    bool AutomaticallyGiveRewards() const override { return false; }
};
}
