/*
 * Runs an advert event: each watched advert pours one unit into the event's progress and starts
 * the cooldown, and collecting moves the state on to presenting the rewards. Both raise
 * _hasProgressToUpdate.
 */
#include "WatchAdsEventOrganizer.h"

#include "engine/core/Log.h"
#include "game/events/EventKinds.h"
#include "game/events/icons/BaseEventIcon.h"

namespace Common
{
namespace
{
AT_START(EventKinds::Add<WatchAdsEventDataScriptableObject, WatchAdsEventOrganizer>());
}

void WatchAdsEventOrganizer::PopulateEvent()
{
    // The base goes first, so that the check below sees the icon as it stands after populating.
    EventOrganizerWithLadder::PopulateEvent();
    if (IsExpired() && Icon())
        Icon()->DisableButton();
}

bool WatchAdsEventOrganizer::UpdateEventProgress_Manual()
{
    Log::Info("[WatchAdsEventOrganizer] Update Progress (Manual) Running Event: {}", EventID());
    const bool hasReachedStep = _eventInstance->Pour(*_eventData, 1).ReachedStep;
    _eventInstance->TypedEventProgress().SetAdCooldownEndTime(_eventData->GetAdWatchCooldownFormatted());
    // Saved after both changes, so that the progress and its cooldown are stored together.
    _eventInstance->Save();
    _hasProgressToUpdate = true;
    return hasReachedStep;
}

void WatchAdsEventOrganizer::CollectRewards()
{
    Log::Info("<color=cyan>[WatchAdsEventOrganizer]</color> Collect Rewards: {}", EventID());
    _currentState = EventState::PresentingRewards;
    _hasProgressToUpdate = true;
}
}
