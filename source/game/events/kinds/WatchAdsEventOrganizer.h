/*
 * Ties the advert event's settings to its saved progress and gives typed access to both.
 */
#pragma once

#include "EventOrganizerWithLadder.h"
#include "WatchAdsEvent.h"
#include "WatchAdsEventDataScriptableObject.h"

namespace Common
{
class WatchAdsEventOrganizer : public EventOrganizerWithLadder<WatchAdsEventDataScriptableObject, WatchAdsEvent>
{
public:
    const WatchAdsEventDataScriptableObject& WatchAdsEventData() const { return *_eventData; }
    WatchAdsEvent& WatchAdsEventInstance() const { return *_eventInstance; }

    void CollectRewards(); // of the steps that are full

    // An expired event stays valid as well; PopulateEvent relies on this state to disable the
    // icon's button.
    bool IsOrganizerValid() const override { return IsRunning() || IsExpired(); }
    void PopulateEvent() override;
    bool UpdateEventProgress_Manual() override; // an advert was watched
};
}
