/*
 * Connects the settings page with the services behind it. OnStarted copies the stored states into
 * the switches once, and the Toggle methods write the player's changes back. The account part
 * works by polling instead: Update rewrites it in each frame in which the page's canvas is
 * enabled, so a new name or sign-in appears without an event. Account actions lead through the
 * shared popup controller, and those that need a connection are wrapped in its RunWhenOnline.
 */
#include "SettingsPageController.h"

#include "ZQTInstantiatedPopupDialogController.h"

#include "engine/drawing/TextLayout.h"
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/Text.h"
#include "engine/interface/Texts.h"
#include "engine/interface/Toggle.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/startup/ApplicationRuntime.h"
#include "game/common/config/OutsideLink.h"
#include "game/common/config/RemotePrivacyDocuments.h"
#include "game/account/FacebookHandler.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"
#include "game/account/dialogs/AccountDeletionDialogController.h"
#include "game/loyalty/LoyaltyReports.h"
#include "game/loyalty/client/LMX.h"
#include "game/loyalty/page/BrevantaUiController.h"
#include "game/title/account/SaveProgressDialogController.h"
#include "services/Browser.h"
#include "services/Haptics.h"
#include "services/Notifications.h"

REGISTER_COMPONENT(SettingsPageController)

using Sounds = SoundManager::SoundManager;

namespace
{
// For showing a stored state, which is no change by the player. A page may lack a switch, so null
// is skipped.
void Show(Toggle* toggle, bool isOn)
{
    if (toggle)
        toggle->SetSilently(isOn);
}

// The popup controller has to exist by the time an account button is pressed, as its instance is
// dereferenced here.
ZQTInstantiatedPopupDialogController& Dialogs()
{
    return *ZQTInstantiatedPopupDialogController::Instance;
}
}

void SettingsPageController::OnStarted()
{
    // Without a sound manager these three switches keep the state they were laid out with.
    if (Sounds::Exists())
    {
        Show(_musicToggle, Sounds::Instance()->IsMusicOn);
        Show(_sfxToggle, Sounds::Instance()->IsSoundEffectsOn);
        Show(_vibrationToggle, Sounds::Instance()->IsHapticsOn);
    }
    if (Common::ProgressionHandler::Exists())
        Show(_hintsToggle, Common::ProgressionHandler::Instance()->GetHintsEnabled());
    Show(_notificationsToggle, ApplicationRuntime::NotificationsEnabled());
    Common::Show(_vibrationRow, Haptics::IsAvailable());
    Common::Show(_notificationsRow, Notifications::IsAvailable());
    // Comes after both rows have been shown or hidden, so that the fit can take account of it.
    if (_vibrationRow)
        Common::ShrinkToFit(*_vibrationRow->GetParent());
    if (_versionText)
        _versionText->SetContent(ApplicationRuntime::Version);
}

// The value is the new state, not a request to flip. Without a sound manager the change is
// dropped.
void SettingsPageController::ToggleMusic(bool value)
{
    if (Sounds::Exists())
        Sounds::Instance()->SetSoundTypeOnOff(SoundManager::SoundType::Music, value);
}

void SettingsPageController::ToggleSFX(bool value)
{
    if (Sounds::Exists())
        Sounds::Instance()->SetSoundTypeOnOff(SoundManager::SoundType::SoundEffect, value);
}

void SettingsPageController::ToggleVibration(bool value)
{
    if (Sounds::Exists())
        Sounds::Instance()->SetHapticsOnOff(value);
}

void SettingsPageController::ToggleHints(bool value)
{
    if (Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->SetHintsEnabled(value);
}

// Needs no handler to exist, unlike the other switches: the state is read and written through
// static functions.
void SettingsPageController::ToggleNotifications(bool value)
{
    ApplicationRuntime::SetNotificationsEnableState(value);
}

void SettingsPageController::OnSupportButtonClick()
{
    Browser::Open(Common::OutsideLink::GetAddress(Common::OutsideLink::Page::Support));
}

void SettingsPageController::OnPrivacyPolicyButtonClick()
{
    // While no address is known, the button does nothing.
    if (const std::string address = RemotePrivacyDocuments::GetPrivacyPolicyURL(); !address.empty())
        Browser::Open(address);
}

// The account

void SettingsPageController::Update()
{
    // Spares the lookups and text writes of ShowAccount while nobody can see them.
    if (_pageCanvas->IsEnabled())
        ShowAccount();
}

void SettingsPageController::ShowAccount()
{
    const Common::CloudServiceHandler* cloud = Common::CloudServiceHandler::Instance;
    const std::string name = cloud ? cloud->GetUsername() : "";
    const bool isGuest = cloud && cloud->AuthenticationService && cloud->AuthenticationService->IsGuest();
    const bool isSignedIn = SaveProgressDialogController::IsThirdPartyAuth();
    // The order decides. A guest gets SignInAgain even with a name, and a missing name comes
    // before any sign-in. Without a cloud handler nobody is a guest and the name is empty, which
    // gives NotReached; a named player without a third-party sign-in gets DeviceOnly.
    const char* const state = isGuest        ? "SignInAgain"
                              : name.empty() ? "NotReached"
                              : isSignedIn   ? "SignedIn"
                                             : "DeviceOnly";
    // Only the name goes through ToPlain; the fallback is one of the game's own texts.
    Common::Write(_usernameText, name.empty() ? Texts::Get("account", "Player") : TextLayout::ToPlain(name));
    Common::Write(_accountText, SaveProgressDialogController::GetAccountWords(state));
    Common::Write(_saveProgressText, Texts::Get("account", isSignedIn ? "Account" : "SaveProgress"));
    // A guest gets the button even if isSignedIn is true, in keeping with SignInAgain above.
    Common::Show(_signInWithFacebookButton, !isSignedIn || isGuest);
    Common::Show(_changeNameButton, !isGuest); // it is the account's
    Common::Show(_signOutWithBrevantaButton, ZQ_Lumiscape::LMX::IsLoggedIn());
}

void SettingsPageController::OnSaveProgressButtonClick()
{
    Dialogs().InstantiateSaveProgressDialog();
}

void SettingsPageController::OnSignInWithFacebookButtonClick()
{
    Dialogs().RunWhenOnline(this, [] { FacebookHandler::HandleLogin(); });
}

void SettingsPageController::OnChangeNameButtonClick()
{
    Common::CloudServiceHandler* const cloud = Common::CloudServiceHandler::Instance;
    if (!cloud)
        return;
    // Hands back what ChangeUsername returns, so the dialog can follow the outcome. The present
    // name is read only when the online action runs, so the dialog opens with the name of that
    // moment.
    const auto change = [cloud](std::string name) { return cloud->ChangeUsername(std::move(name)); };
    Dialogs().RunWhenOnline(this, [=] { Dialogs().InstantiateChangeNameDialog(change, cloud->GetUsername()); });
}

void SettingsPageController::OnDeleteAccountButtonClick()
{
    using Deletion = Common::AccountDeletionDialogController;
    // Handed to the dialog instead of being run here. With a cloud handler the authentication
    // service does the work and no status is set at this point; without one, logging out is all
    // there is to do, and SUCCESS is set at once.
    const auto onDeleteAction = []
    {
        if (Common::CloudServiceHandler::Instance)
        {
            Common::CloudServiceHandler::Instance->AuthenticationService->DeleteAccount();
            return;
        }
        FacebookHandler::Logout();
        Deletion::SetStatus(Deletion::DeletionStatus::SUCCESS);
    };
    Dialogs().RunWhenOnline(this, [=] { Dialogs().InstantiateAccountDeletionDialog(onDeleteAction); });
    OnBrevantaSignInOutClick();
}

void SettingsPageController::OnBrevantaSignInOutClick()
{
    // Sent before the disconnect, while a login still stands.
    LoyaltyReports::Send("LogOff");
    BrevantaDisconnect();
}

void SettingsPageController::BrevantaDisconnect()
{
    ZQ_Lumiscape::LMX::Disconnect();
    // Asks again instead of taking success for granted: the button stays if the login does. It
    // also spares the wait for the next Update.
    Common::Show(_signOutWithBrevantaButton, ZQ_Lumiscape::LMX::IsLoggedIn());
    if (_brevantaController)
        _brevantaController->UpdatePanels(true);
}
