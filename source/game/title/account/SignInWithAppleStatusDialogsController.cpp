/*
 * Repeats an Apple login and leaves the game account after an Apple sign-out. OnLogoutSuccess runs
 * when the player exits the success message: it switches the dialog to its progress view, and
 * LeaveAccount closes it when the log-out has ended.
 */
#include "SignInWithAppleStatusDialogsController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/account/AppleHandler.h"
#include "game/title/menu/ZQTInstantiatedPopupDialogController.h"

REGISTER_COMPONENT(SignInWithAppleStatusDialogsController)

void SignInWithAppleStatusDialogsController::RetryLogin()
{
    if (AppleHandler::Instance)
        ZQTInstantiatedPopupDialogController::Instance->RunWhenOnline(this, []
                                                                      { AppleHandler::Instance->SignInWithApple(); });
}

void SignInWithAppleStatusDialogsController::OnLogoutSuccess()
{
    OpenDialog(LoginStatus::LoggingIn);
    LeaveAccount();
}

Task<> SignInWithAppleStatusDialogsController::LeaveAccount()
{
    // The dialog may be destroyed during the wait; the Ref tells afterwards whether this can still
    // be used.
    const Ref<SignInWithAppleStatusDialogsController> dialog(this);
    if (Common::CloudServiceHandler::Instance)
        co_await Common::CloudServiceHandler::Instance->AuthenticationService->LogOutOfThirdPartyServiceAsync();
    if (dialog)
        CloseDialog();
}
