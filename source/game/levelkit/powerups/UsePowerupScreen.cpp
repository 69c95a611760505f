/*
 * Fills and shows the panel that explains a powerup, with texts and picture looked up by number in
 * the current game mode's library. Show and Hide belong together: camera depths are remembered
 * once at creation, pushed back for a powerup without button text, and restored by Hide.
 */
#include "UsePowerupScreen.h"

#include "InGamePowerups.h"

#include "engine/core/Log.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(UsePowerupScreen)

namespace
{
// Without a running mode or a library the search ends in null, and Show then leaves the screen as
// it was.
const Common::BoosterOrPowerupInfo* FindPowerup(int numKey)
{
    CoreKit::GameModeInterface* mode = CoreKit::GameModeRuntimeManager::PeekMode();
    const auto* library =
        mode ? Common::GameModeSettings::GetBoosterAndPowerupGameModeSettings(mode->GetGameName()) : nullptr;
    return library ? Common::FindItem(library->PowerupLibrary, numKey) : nullptr;
}
}

void UsePowerupScreen::OnCreated()
{
    Instance = this;
    _depths.Remember(_camerasToPushBack);
}

void UsePowerupScreen::Show(int numKey, const std::string& buttonText)
{
    const Common::BoosterOrPowerupInfo* info = FindPowerup(numKey);
    if (!info)
        return Log::Error("Missing powerup info for powerup with NumKey {}", numKey);
    _screenParent->SetActive(true);
    _image->Sprite = info->Texture;
    Common::Write(_titleText, info->Name);
    Common::Write(_descriptionText, info->Description);
    Common::Write(_buttonText, buttonText);
    Common::Show(_button, !buttonText.empty());
    if (buttonText.empty())
        _depths.PushBack(_cameraDepthBelowBoard);
}

void UsePowerupScreen::Hide()
{
    _depths.Restore();
    _screenParent->SetActive(false);
    Common::Show(_button, false);
}

void UsePowerupScreen::OnButtonClicked()
{
    if (InGamePowerups::Instance)
        InGamePowerups::Instance->OnButtonClicked();
}
