/*
 * Runs the dialog in which a player edits the profile. Opening it resets the saved and changed
 * flags, then fills in the name and the avatars; the save button can be used only while a change
 * is marked. Save() waits for the cloud and then hides the dialog.
 */
#include "EditProfileDialogController.h"

#include "ProfileDialogController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "game/backend/CloudServiceHandler.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"
#include "game/common/ui/ScrollTo.h"
#include "game/common/ui/leaderboard/ProfileAvatar.h"

namespace Common
{
void EditProfileDialogController::OpenDialog()
{
    // Both flags are reset even when the check below refuses to open the dialog.
    _didSave = false;
    ToggleChangeMade(false);
    if (!ProfileDialogController::CanAskForPlayer())
        return;
    BasePopupDialogController::OpenDialog();
    UpdateUsername();
    SetUpAvatar();
    SetUpAvatarSelection();
}

void EditProfileDialogController::UpdateUsername()
{
    Write(_usernameText, CloudServiceHandler::Instance ? CloudServiceHandler::Instance->GetUsername() : "");
}

void EditProfileDialogController::ToggleChangeMade(bool changeMade)
{
    _changeMade = changeMade;
    if (_saveButton)
        _saveButton->IsInteractable = changeMade;
}

Task<> EditProfileDialogController::Save()
{
    // The dialog may be destroyed during the wait. This reference then tests false, and no member
    // may be touched any more.
    const Ref<EditProfileDialogController> self = this;
    if (CloudServiceHandler::Instance && CloudServiceHandler::Instance->CloudIOService)
    {
        co_await ProgressionHandler::SavePlayerToCloud();
        if (!self)
            co_return;
        _didSave = true;
    }
    // Without a cloud service the dialog closes too, but _didSave stays false.
    BasePopupDialogController::HideDialog();
}

void EditProfileDialogController::FocusViewOnAvatar(const ProfileAvatar* profileAvatar)
{
    // The horizontal position is set to 0; only the vertical one follows the avatar.
    if (profileAvatar && _avatarScrollRect)
        _avatarScrollRect->SetNormalizedPosition(
            {0, GetScrollPositionFor(*_avatarScrollRect, profileAvatar->GetObject())});
}
}
