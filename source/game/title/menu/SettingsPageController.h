/*
 * Declares the page's handlers for switches, links and account actions, together with the
 * interface parts they read and change. The switch handlers receive the new state, and the account
 * handlers mostly open dialogs. Parts of the account section are rewritten continually while the
 * page is open, so a text or visibility set on them from elsewhere does not last.
 */
#pragma once

#include "game/common/ui/pages/BasePageController.h"

class BrevantaUiController;
class Button;
class Text;
class Toggle;

// The player's switches, his account, the ways to support and the privacy policy, and the game's version.
class SettingsPageController : public Common::BasePageController
{
public:
    void ToggleMusic(bool value);
    void ToggleSFX(bool value);
    void ToggleVibration(bool value);
    void ToggleHints(bool value);
    void ToggleNotifications(bool value);
    void OnSupportButtonClick();
    void OnPrivacyPolicyButtonClick();
    void OnSaveProgressButtonClick();
    void OnSignInWithFacebookButtonClick();
    void OnChangeNameButtonClick();
    void OnDeleteAccountButtonClick();
    void OnBrevantaSignInOutClick(); // the loyalty programme's

    void OnStarted() override;
    // Refreshes the account part while the canvas is enabled.
    void Update() override;

private:
    // Any of the five switches may be left empty; it is then skipped at the start.
    Ref<Toggle> _musicToggle;
    Ref<Toggle> _sfxToggle;
    Ref<Toggle> _vibrationToggle;
    Ref<Toggle> _hintsToggle;
    Ref<Toggle> _notificationsToggle;
    Ref<Object> _vibrationRow; // these two only where the device has such a thing
    Ref<Object> _notificationsRow;
    // May be left empty as well.
    Ref<Text> _versionText;
    Ref<Text> _usernameText;
    Ref<Text> _accountText; // how the account is reached
    // Says Account after a third-party sign-in and SaveProgress before it.
    Ref<Text> _saveProgressText;
    Ref<Button> _signInWithFacebookButton;
    Ref<Button> _changeNameButton;
    // Follows the login state of the loyalty programme in each refresh and directly after a
    // disconnect.
    Ref<Button> _signOutWithBrevantaButton;
    // May be left empty; otherwise its panels are updated after a disconnect.
    Ref<BrevantaUiController> _brevantaController;

    void ShowAccount();
    void BrevantaDisconnect();

    FIELDS_OF(Common::BasePageController, _musicToggle, _sfxToggle, _vibrationToggle, _hintsToggle,
              _notificationsToggle, _vibrationRow, _notificationsRow, _versionText, _usernameText, _accountText,
              _saveProgressText, _signInWithFacebookButton, _changeNameButton, _signOutWithBrevantaButton,
              _brevantaController)
    OPERATIONS(ToggleMusic, ToggleSFX, ToggleVibration, ToggleHints, ToggleNotifications, OnSupportButtonClick,
               OnPrivacyPolicyButtonClick, OnSaveProgressButtonClick, OnSignInWithFacebookButtonClick,
               OnChangeNameButtonClick, OnDeleteAccountButtonClick, OnBrevantaSignInOutClick)
};
