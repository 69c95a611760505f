#include "SettingsPageController.h"

#include "engine/interface/Toggle.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/interface/CanvasGroup.h"
#include "game/common/boot/ApplicationRuntime.h"
#include "game/common/config/RemotePrivacyDocuments.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/sound/SoundManager.h"
#include "services/Browser.h"

REGISTER_COMPONENT(SettingsPageController)

using Sounds = SoundManager::SoundManager;

namespace
{
void Show(Toggle* toggle, bool isOn)
{
    if (toggle)
        toggle->SetSilently(isOn);
}
}

void SettingsPageController::OnStarted()
{
    if (Sounds::Exists())
    {
        Show(_musicToggle, Sounds::Instance()->IsMusicOn);
        Show(_sfxToggle, Sounds::Instance()->IsSoundEffectsOn);
        Show(_vibrationToggle, Sounds::Instance()->IsHapticsOn);
    }
    if (Common::ProgressionHandler::Exists())
        Show(_hintsToggle, Common::ProgressionHandler::Instance()->GetHintsEnabled());
    Show(_notificationsToggle, ApplicationRuntime::NotificationsEnabled());
    if (_versionText)
        _versionText->SetContent(ApplicationRuntime::Version);
}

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

void SettingsPageController::ToggleNotifications(bool value)
{
    ApplicationRuntime::SetNotificationsEnableState(value);
}

void SettingsPageController::OnPrivacyPolicyButtonClick()
{
    if (const std::string address = RemotePrivacyDocuments::GetPrivacyPolicyURL(); !address.empty())
        Browser::Open(address);
}
