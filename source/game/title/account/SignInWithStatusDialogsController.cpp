/*
 * Shows one of several contents in a single dialog, as the status says. OpenDialog sets all the
 * parts before the dialog itself is opened and keeps the status, by which OnExitClick later
 * decides between OnLogoutSuccess and plain closing.
 */
#include "SignInWithStatusDialogsController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "game/common/ui/Parts.h"

void SignInWithStatusDialogsController::OpenDialog(LoginStatus status)
{
    using enum LoginStatus;
    _status = status;
    const bool isQuestion = status == SignOut || status == SignOutFail;
    Common::Show(_loginInProgressDialog, status == LoggingIn);
    Common::Show(_logoutDialogsParent, isQuestion);
    Common::Show(_logoutQuestionText, status == SignOut);
    Common::Show(_logoutFailText, status == SignOutFail);
    // On for whatever is neither progress nor question. LogoutSuccess, for one, turns on this
    // parent and _logoutSuccessContent and nothing else.
    Common::Show(_loginDialogsParent, status != LoggingIn && !isQuestion);
    Common::Show(_loginSuccessContent, status == LoginSuccess);
    Common::Show(_loginFailContent, status == LoginFail);
    Common::Show(_logoutSuccessContent, status == LogoutSuccess);
    Common::Show(_revokedContent, status == Revoked);
    // Good news is left by its own button only, so that nobody misses it.
    Common::Show(_closeButton, isQuestion || status == LoginFail || status == Revoked);
    OpenDialog();
}

void SignInWithStatusDialogsController::OnExitClick()
{
    if (_status == LoginStatus::LogoutSuccess)
        OnLogoutSuccess();
    else
        CloseDialog();
}
