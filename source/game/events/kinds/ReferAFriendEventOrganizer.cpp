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
    if (PastMoment::PutRight(told, now))
        ProgressionHandler::Instance()->SetReferAFriendTime(told);
    return told != DateTime{} && (now - told).Days() > 0;
}

bool ReferAFriendEventOrganizer::UpdateEventProgress_Manual()
{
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
