/*
 * Declares the organizer that thanks for a told friend. Its steps have no progress of their own:
 * they are completed together by the time that has passed.
 */
#pragma once

#include "ReferAFriendEvent.h"
#include "ReferAFriendScriptableObject.h"

#include "game/events/BaseEventOrganizer.h"

namespace Common
{
class ReferAFriendEventOrganizer : public EventOrganizerOf<ReferAFriendScriptableObject, ReferAFriendEvent>
{
public:
    bool OpensDialogAutomaticallyAtStart() const override { return true; }
    bool IsStepCompleted(int stepIndex) const override; // all of them at once
    bool UpdateEventProgress_Manual() override;         // a friend was told
    // Also forgets the stored moment when the event is completed.
    void GiveRewards(bool excludeCurrentIndex, const std::string& productID = "",
                     const std::string& sourceOverride = "", const std::string& subsourceOverride = "") override;

protected:
    void PresentEventRewardsInternal(const std::vector<EventRewardParameter>& rewardsToGive) override;
};
}
