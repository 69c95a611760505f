/*
 * Hands a repeated Facebook login and a sign-out click to RunWhenOnline, which gets this dialog
 * along with the call to FacebookHandler.
 */
#include "SignInWithFacebookDialogsController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "game/account/FacebookHandler.h"
#include "game/title/menu/ZQTInstantiatedPopupDialogController.h"

REGISTER_COMPONENT(SignInWithFacebookDialogsController)

void SignInWithFacebookDialogsController::RetryLogin()
{
    ZQTInstantiatedPopupDialogController::Instance->RunWhenOnline(this, [] { FacebookHandler::HandleLogin(); });
}

void SignInWithFacebookDialogsController::OnSignoutClick()
{
    ZQTInstantiatedPopupDialogController::Instance->RunWhenOnline(this, [] { FacebookHandler::HandleLogout(); });
}
