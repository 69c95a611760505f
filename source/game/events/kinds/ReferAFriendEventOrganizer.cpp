/*
 * Pays a day after the player has told a friend. The manual update stores the moment,
 * IsStepCompleted compares it with the clock, and GiveRewards clears it once the event is
 * completed. That one moment in the progression handler decides for all steps.
 */
#include "ReferAFriendEventOrganizer.h"

#include "engine/world/Clock.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/time/PastMoment.h"
#include "game/events/EventKinds.h"

namespace Common
{
namespace
{
AT_START(EventKinds::Add<ReferAFriendScriptableObject, ReferAFriendEventOrganizer>(EventKinds::Origin::GameOnly));
}

bool ReferAFriendEventOrganizer::IsStepCompleted(int) const
{
    if (!ProgressionHandler::Exists())
        return false;
    const DateTime now = Clock::GetUtcNow();
    DateTime told = ProgressionHandler::Instance()->GetReferAFriendTime();
    // A moment that had to be corrected is stored again, so later calls count from the same one.
    if (PastMoment::PutRight(told, now))
        ProgressionHandler::Instance()->SetReferAFriendTime(told);
    // Full days of 24 hours: told on Monday at 18:00, it is due on Tuesday at 18:00, not at
    // midnight.
    const bool isDue = (now - told).Days() > 0 || _eventData->IsDormant(); // an early end doesn't break the promise
    // The default date means that no friend was told. Without this test it would count as long
    // past and pay.
    return told != DateTime{} && isDue;
}

void ReferAFriendEventOrganizer::GiveRewards(bool excludeCurrentIndex, const std::string& productID,
                                             const std::string& sourceOverride, const std::string& subsourceOverride)
{
    // The base pays first, since IsStepCompleted needs the moment that is cleared below.
    EventOrganizerOf::GiveRewards(excludeCurrentIndex, productID, sourceOverride, subsourceOverride);
    if (Progress().Completed && ProgressionHandler::Exists())
        ProgressionHandler::Instance()->SetReferAFriendTime({}); // the next run asks for another friend
}

bool ReferAFriendEventOrganizer::UpdateEventProgress_Manual()
{
    // Telling another friend before the gift is paid starts the day anew.
    if (ProgressionHandler::Exists())
        ProgressionHandler::Instance()->SetReferAFriendTime(Clock::GetUtcNow());
    return true;
}

// Whatever is set: a gift that was promised yesterday flies to its counter without a dialog.
void ReferAFriendEventOrganizer::PresentEventRewardsInternal(const std::vector<EventRewardParameter>& rewardsToGive)
{
    RewardPresentationType = EventRewardPresentationType::SLOTTED;
    EventOrganizerOf::PresentEventRewardsInternal(rewardsToGive);
}
}
