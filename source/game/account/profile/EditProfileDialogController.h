#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

#include "engine/world/Task.h"
#include "engine/world/Template.h"

class ScrollView;
class Text;

namespace Common
{
class ProfileAvatar;

// Where the player changes his name and chooses a picture. A title knows which pictures there are.
class EditProfileDialogController : public BasePopupDialogController
{
public:
    void OpenDialog() override;
    void UpdateUsername();
    void ToggleChangeMade(bool changeMade); // only changes can be saved
    void FocusViewOnAvatar(const ProfileAvatar* profileAvatar);

    virtual Task<> Save(); // also on the game's server; closes the dialog
    virtual void OnEditUsernameClick() = 0;

protected:
    Ref<ProfileAvatar> _currentProfileAvatar;
    Asset<Template> _profileAvatarPrefab;
    Ref<Object> _avatarContentParent;
    std::vector<Ref<ProfileAvatar>> _profileAvatars;
    Ref<ProfileAvatar> _selectedAvatar;
    bool _changeMade = false;
    bool _didSave = false;

    virtual void SetUpAvatar() = 0;
    virtual void SetUpAvatarSelection() = 0;

private:
    Ref<Text> _usernameText;
    Ref<Button> _saveButton;
    Ref<ScrollView> _avatarScrollRect;

    void OnSaveClick() { Save(); }

protected:
    FIELDS_OF(BasePopupDialogController, _usernameText, _saveButton, _currentProfileAvatar, _profileAvatarPrefab,
              _avatarContentParent, _avatarScrollRect)
    OPERATIONS_OF(BasePopupDialogController, OnEditUsernameClick, OnSaveClick)
};
}
