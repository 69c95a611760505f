#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

// Tells how signing in or out goes, with a page for each status. While something is under way it can't be closed; every
// page that follows can.
class SignInWithStatusDialogsController : public Common::BasePopupDialogController
{
public:
    enum class LoginStatus
    {
        LoggingIn,
        LoginSuccess,
        LoginFail,
        LogoutSuccess,
        Revoked,
        SignOut,    // the question before it
        SignOutFail // the question again, after it didn't work
    };

    using BasePopupDialogController::OpenDialog;
    void OpenDialog(LoginStatus status);
    void OnExitClick();
    virtual void RetryLogin() = 0;

protected:
    virtual void OnLogoutSuccess() { CloseDialog(); } // the player has read it

private:
    LoginStatus _status = LoginStatus::LoggingIn;
    Ref<Object> _loginInProgressDialog;
    Ref<Object> _loginDialogsParent; // of the four contents that tell how it went
    Ref<Object> _loginSuccessContent;
    Ref<Object> _loginFailContent;
    Ref<Object> _logoutSuccessContent;
    Ref<Object> _revokedContent;
    Ref<Object> _logoutDialogsParent;
    Ref<Object> _logoutQuestionText;
    Ref<Object> _logoutFailText;

protected:
    FIELDS_OF(BasePopupDialogController, _loginInProgressDialog, _loginDialogsParent, _loginSuccessContent,
              _loginFailContent, _logoutSuccessContent, _revokedContent, _logoutDialogsParent, _logoutQuestionText,
              _logoutFailText)
    OPERATIONS(OnExitClick, RetryLogin)
};
