#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

class LayoutGroup;
class Rectangle;
class Text;

// Where the player secures his progress: for each service that the device has, the way in or the way out.
class SaveProgressDialogController : public Common::BasePopupDialogController
{
public:
    void OnSignInWithFacebookButtonClick();
    void OnSignOutWithFacebookButtonClick();
    void OnSignInWithAppleButtonClick();
    void OnSignOutFromAppleButtonClick();

    void OpenDialog() override;
    void CloseDialog() override;
    void OnCreated() override;

    static bool IsThirdPartyAuth(); // the player's account has been reached with Facebook or Apple
    static bool MustSignInAgain();  // to reach it now
    static std::string GetAccountWords(const std::string& entry); // which say so while the account is but a trial

private:
    Ref<Rectangle> _dialogViewParent;
    Ref<LayoutGroup> _buttonGroup; // a row for each service
    Ref<Text> _title;
    Ref<Text> _words;
    Ref<Button> _signInWithFacebookButton;
    Ref<Button> _signOutWithFacebookButton;
    Ref<Button> _signInWithAppleButton;
    Ref<Button> _signOutWithAppleButton;
    int _buttonsInPanel = 2; // that it has room for

    void SetSignInWithFacebookButtonState();
    void SetSignInWithAppleButtonState();
    void FitButtons();
    void CloseFor(std::function<void()> action);

    FIELDS_OF(BasePopupDialogController, _dialogViewParent, _buttonGroup, _title, _words, _signInWithFacebookButton,
              _signOutWithFacebookButton, _signInWithAppleButton, _signOutWithAppleButton)
    OPERATIONS_OF(BasePopupDialogController, OnSignInWithFacebookButtonClick, OnSignOutWithFacebookButtonClick,
                  OnSignInWithAppleButtonClick, OnSignOutFromAppleButtonClick)
};
