/*
 * Runs the dialog where the player ties the game account to Facebook or Apple, or leaves it.
 * OpenDialog picks words and buttons from the current sign-in state, and while it is open Apple's
 * status changes refresh the Apple buttons. A click goes through CloseFor, which gives
 * RunWhenOnline the closing of this dialog together with the login or the opening of the sign-out
 * dialog. The panel's height follows the number of visible buttons.
 */
#include "SaveProgressDialogController.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/account/AppleHandler.h"
#include "game/account/FacebookHandler.h"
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
    BasePopupDialogController::OnCreated();
}

// Changes the height by the difference from the last count, so a repeated call with the same count
// does nothing. With buttons 100 high and a spacing of 20, going from 2 to 1 takes off 120, and
// from 2 to 3 adds 120.
void SaveProgressDialogController::FitButtons()
{
    int buttons = 0;
    // A button counts only if its row is active too: without Apple, OnCreated hides the row while
    // the button's own flag may still be set.
    for (const Button* button : {_signInWithFacebookButton.Get(), _signOutWithFacebookButton.Get(),
                                 _signInWithAppleButton.Get(), _signOutWithAppleButton.Get()})
        buttons += button->GetObject().IsActiveSelf() && button->GetObject().GetParent()->IsActiveSelf();
    const float height = _signInWithFacebookButton->GetObject().GetRectangle()->GetSize().Y + _buttonGroup->Spacing;
    const Vector2 size = _dialogViewParent->GetSizeDelta();
    _dialogViewParent->SetSizeDelta({size.X, size.Y + static_cast<float>(buttons - _buttonsInPanel) * height});
    _buttonsInPanel = buttons;
}

void SaveProgressDialogController::OpenDialog()
{
    const bool isSafe = IsThirdPartyAuth();
    Common::Write(_title, Texts::Get("account", isSafe ? "Account" : "SaveTitle"));
    // Having to sign in again outranks being signed in: a Facebook account with guest access keeps
    // the title "Account" but gets the words "SignInAgain".
    Common::Write(_words, GetAccountWords(MustSignInAgain() ? "SignInAgain" : isSafe ? "SignedIn" : "SaveBody"));
    SetSignInWithFacebookButtonState();
    SetSignInWithAppleButtonState();
    // Asked before the base opens the dialog: opening it again while it shows must not add a
    // second listener.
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

bool SaveProgressDialogController::MustSignInAgain()
{
    const Common::IAuthenticationService* accounts = Common::CloudServiceHandler::GetAccounts();
    return accounts && accounts->IsGuest();
}

std::string SaveProgressDialogController::GetAccountWords(const std::string& entry)
{
    const std::string trial = entry + "Trial";
    // Without a backend address, "SaveBody" becomes "SaveBodyTrial", but only if that text exists;
    // otherwise the plain entry is used.
    const bool isTrial = !Settings::HasAddress("backend") && Texts::Has("account", trial);
    return Texts::Get("account", isTrial ? trial : entry);
}

void SaveProgressDialogController::SetSignInWithFacebookButtonState()
{
    const bool isSignedIn = FacebookHandler::CanLogOut() && IsThirdPartyAuth();
    // When the player must sign in again, the way in can show beside the way out. FitButtons comes
    // last because it counts what these lines show.
    Common::Show(_signInWithFacebookButton, !isSignedIn || MustSignInAgain());
    Common::Show(_signOutWithFacebookButton, isSignedIn);
    FitButtons();
}

void SaveProgressDialogController::SetSignInWithAppleButtonState()
{
    // OpenDialog calls this on devices without Apple as well.
    if (!Apple())
        return;
    const bool isSignedIn = Apple()->IsSignedIn() && IsThirdPartyAuth();
    Common::Show(_signInWithAppleButton, !isSignedIn || MustSignInAgain());
    Common::Show(_signOutWithAppleButton, isSignedIn);
    FitButtons();
}

// The dialog that tells how it goes takes over.
void SaveProgressDialogController::CloseFor(std::function<void()> action)
{
    const auto run = [this, action = std::move(action)]
    {
        CloseDialog();
        action();
    };
    // CloseDialog is part of run, so this dialog stays open until run is called.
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
    // Counts on OnCreated having hidden this row where Apple() is null.
    CloseFor([] { Apple()->SignInWithApple(); });
}

void SaveProgressDialogController::OnSignOutFromAppleButtonClick()
{
    CloseFor([] { Dialogs().InstantiateSignInWithAppleStatusDialog(LoginStatus::SignOut); });
}
