#include "SaveProgressDialogController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/backend/CloudServiceHandler.h"
#include "game/common/platform/AppleHandler.h"
#include "game/common/platform/FacebookHandler.h"
#include "game/common/ui/Parts.h"
#include "game/title/menu/ZQTInstantiatedPopupDialogController.h"
#include "services/Settings.h"

REGISTER_COMPONENT(SaveProgressDialogController)

using LoginStatus = SignInWithStatusDialogsController::LoginStatus;

namespace
{
ZQTInstantiatedPopupDialogController& Dialogs()
{
    return *ZQTInstantiatedPopupDialogController::Instance;
}

AppleHandler* Apple() // none where the device doesn't have it
{
    AppleHandler* const apple = AppleHandler::Instance;
    return apple && apple->IsPlatformSupported() ? apple : nullptr;
}
}

void SaveProgressDialogController::OnCreated()
{
    if (!Apple())
        Common::Show(_signInWithAppleButton->GetObject().GetParent(), false);
    LeaveOutHiddenRows();
    BasePopupDialogController::OnCreated();
}

void SaveProgressDialogController::LeaveOutHiddenRows()
{
    Vector2 size = _dialogViewParent->GetSizeDelta();
    for (const Object* row : _buttonGroup->GetObject().GetChildren())
        if (!row->IsActive())
            size.Y -= row->GetRectangle()->GetSize().Y + _buttonGroup->Spacing;
    _dialogViewParent->SetSizeDelta(size);
}

void SaveProgressDialogController::OpenDialog()
{
    const bool isSafe = IsThirdPartyAuth();
    Common::Write(_title, Texts::Get("account", isSafe ? "Account" : "SaveTitle"));
    Common::Write(_words, GetAccountWords(isSafe ? "SignedIn" : "SaveBody"));
    SetSignInWithFacebookButtonState();
    SetSignInWithAppleButtonState();
    if (Apple() && !IsDialogShowing())
        Apple()->OnLoginStatusChanged.Add(this, &SaveProgressDialogController::SetSignInWithAppleButtonState);
    BasePopupDialogController::OpenDialog();
}

void SaveProgressDialogController::CloseDialog()
{
    if (Apple())
        Apple()->OnLoginStatusChanged.Remove(this, &SaveProgressDialogController::SetSignInWithAppleButtonState);
    BasePopupDialogController::CloseDialog();
}

bool SaveProgressDialogController::IsThirdPartyAuth()
{
    using Common::AuthTypes;
    const Common::CloudServiceHandler* cloud = Common::CloudServiceHandler::Instance;
    if (!cloud || !cloud->AuthenticationService)
        return false;
    const AuthTypes type = cloud->AuthenticationService->GetAuthType();
    return type == AuthTypes::FACEBOOK || type == AuthTypes::APPLE;
}

std::string SaveProgressDialogController::GetAccountWords(const std::string& entry)
{
    const std::string trial = entry + "Trial";
    const bool isTrial = !Settings::HasAddress("backend") && Texts::Has("account", trial);
    return Texts::Get("account", isTrial ? trial : entry);
}

void SaveProgressDialogController::SetSignInWithFacebookButtonState()
{
    const bool isSignedIn = FacebookHandler::CanLogOut() && IsThirdPartyAuth();
    Common::Show(_signInWithFacebookButton, !isSignedIn);
    Common::Show(_signOutWithFacebookButton, isSignedIn);
}

void SaveProgressDialogController::SetSignInWithAppleButtonState()
{
    if (!Apple())
        return;
    const bool isSignedIn = Apple()->IsSignedIn() && IsThirdPartyAuth();
    Common::Show(_signInWithAppleButton, !isSignedIn);
    Common::Show(_signOutWithAppleButton, isSignedIn);
}

// The dialog that tells how it goes takes over.
void SaveProgressDialogController::CloseFor(std::function<void()> action)
{
    const auto run = [this, action = std::move(action)]
    {
        CloseDialog();
        action();
    };
    Dialogs().RunWhenOnline(this, run);
}

void SaveProgressDialogController::OnSignInWithFacebookButtonClick()
{
    CloseFor([] { FacebookHandler::HandleLogin(); });
}

void SaveProgressDialogController::OnSignOutWithFacebookButtonClick()
{
    CloseFor([] { Dialogs().InstantiateSignInWithFacebookDialog(LoginStatus::SignOut); });
}

void SaveProgressDialogController::OnSignInWithAppleButtonClick()
{
    CloseFor([] { Apple()->SignInWithApple(); });
}

void SaveProgressDialogController::OnSignOutFromAppleButtonClick()
{
    CloseFor([] { Dialogs().InstantiateSignInWithAppleStatusDialog(LoginStatus::SignOut); });
}
