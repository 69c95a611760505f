#include "SignInWithFacebookDialogsController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "game/common/platform/FacebookHandler.h"

REGISTER_COMPONENT(SignInWithFacebookDialogsController)

void SignInWithFacebookDialogsController::RetryLogin()
{
    FacebookHandler::HandleLogin();
}

void SignInWithFacebookDialogsController::OnSignoutClick()
{
    FacebookHandler::HandleLogout();
}
