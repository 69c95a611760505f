#pragma once

#include "game/events/dialogs/BaseEventDialog.h"

// Asks the player to tell a friend of the game.
class ReferAFriendDialogController : public Common::BaseEventDialog
{
public:
    void SetUpDialog(const std::string& eventID, Common::BaseEventIcon* originIcon) override;
    void ShareButtonOnClick(); // a friend was told

private:
    Ref<Object> _rewardParent;
    Ref<Object> _shareButton;
    Ref<Object> _thanks; // instead of it, until the reward comes

    static bool HasTold();

    FIELDS_OF(BaseEventDialog, _rewardParent, _shareButton, _thanks)
    OPERATIONS_OF(BaseEventDialog, ShareButtonOnClick)
};
