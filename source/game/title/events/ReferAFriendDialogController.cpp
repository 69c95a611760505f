/*
 * Sets up an event dialog that shows either a share button or thanks, depending on whether a
 * referral time is stored for the player. Pressing the button advances the event by hand and
 * closes the dialog, so the choice is made afresh at the next set-up.
 */
#include "ReferAFriendDialogController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/hud/TimerView.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/icons/BaseEventIcon.h"
#include "game/events/rewards/EventRewardIconDictionaryScriptableObject.h"

REGISTER_COMPONENT(ReferAFriendDialogController)

void ReferAFriendDialogController::SetUpDialog(const std::string& eventID, Common::BaseEventIcon* originIcon)
{
    BaseEventDialog::SetUpDialog(eventID, originIcon);
    const Common::BaseEventOrganizer* organizer = GetOrganizer();
    // Only the first reward of the final step gets an icon; an empty list would make front()
    // undefined.
    if (organizer && _rewardParent && !organizer->BaseEventData().GetFinalStep().StepRewards().empty())
        Common::EventRewardIconDictionaryScriptableObject::Get().ShowIcon(
            organizer->BaseEventData().GetFinalStep().StepRewards().front(), true, *_rewardParent);
    Common::Show(_shareButton, !HasTold());
    Common::Show(_thanks, HasTold());
}

bool ReferAFriendDialogController::HasTold()
{
    // A default DateTime stands for never having told; without a progression handler the answer is
    // also no.
    return Common::ProgressionHandler::Exists() &&
           Common::ProgressionHandler::Instance()->GetReferAFriendTime() != DateTime{};
}

// Only the first time counts: another one would put the reward off.
void ReferAFriendDialogController::ShareButtonOnClick()
{
    if (Common::BaseEventOrganizer* organizer = GetOrganizer(); organizer && !HasTold())
        organizer->UpdateEventProgress_Manual();
    CloseDialog();
}
