#pragma once

#include "game/common/ui/pages/BasePageController.h"

class Text;
class Toggle;

// The player's switches, the way to the privacy policy, and the game's version.
class SettingsPageController : public Common::BasePageController
{
public:
    void ToggleMusic(bool value);
    void ToggleSFX(bool value);
    void ToggleVibration(bool value);
    void ToggleHints(bool value);
    void ToggleNotifications(bool value);
    void OnPrivacyPolicyButtonClick();

    void OnStarted() override;

private:
    Ref<Toggle> _musicToggle;
    Ref<Toggle> _sfxToggle;
    Ref<Toggle> _vibrationToggle;
    Ref<Toggle> _hintsToggle;
    Ref<Toggle> _notificationsToggle;
    Ref<Text> _versionText;

    FIELDS_OF(Common::BasePageController, _musicToggle, _sfxToggle, _vibrationToggle, _hintsToggle,
              _notificationsToggle, _versionText)
    OPERATIONS(ToggleMusic, ToggleSFX, ToggleVibration, ToggleHints, ToggleNotifications, OnPrivacyPolicyButtonClick)
};
