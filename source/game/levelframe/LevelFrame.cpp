/*
 * Builds the settings menu around a level, tells whether that menu or the powerup shop is open,
 * and closes both. CreateMenu has to come first, since it stores the button that ActivateMenu
 * later connects and enables. The menu is reached through its static Instance, so one that already
 * exists is used again instead of being built twice. IsOpen and Close work on such shared
 * instances alone and need no LevelFrame.
 */
#include "LevelFrame.h"

#include "InGameSettingsMenuController.h"

#include "engine/core/Log.h"
#include "engine/interface/Rectangle.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/ProgressionHandler.h"

namespace Common
{
namespace
{
constexpr int MenuOrder = 10;
}

std::string LevelFrame::GetGameName() const
{
    return _mode.GetGameName();
}

void LevelFrame::LeaveUnopened(int levelIndex) const
{
    Log::Error("There is no level {} of {} to play", levelIndex, GetGameName());
    if (ProgressionHandler::Exists())
        ProgressionHandler::Instance()->ReturnFromUnopenedLevel();
    _mode.RequestQuitToMenu();
}

void LevelFrame::CreateMenu(const Asset<Template>& prefab, Button* settingsButton, Camera* camera, Object* parent)
{
    _settingsButton = settingsButton;
    // The button is stored and switched off before the early returns below. If no menu can be
    // built, ActivateMenu returns early too, and the button stays off.
    _settingsButton->IsInteractable = false;
    if (InGameSettingsMenuController::Instance)
        return;
    if (!prefab)
        return Log::Warning("No In Game Settings prefab set in the {}GameSettings. Not setting up In Game Settings",
                            GetGameName());
    Object& menu = Object::Create(*prefab, parent);
    menu.Name = "InGameSettingsScreen";
    menu.Get<InGameSettingsMenuController>()->Init(camera, MenuOrder, _settingsButton->GetObject().GetRectangle());
}

void LevelFrame::ActivateMenu(const Action<>& onQuit) const
{
    InGameSettingsMenuController* menu = InGameSettingsMenuController::Instance;
    if (!menu)
        return;
    // A menu that was there before CreateMenu is set up again as well, so that it gets the quit
    // action of this call.
    menu->SetUp(onQuit);
    // However often the level is tried, the button opens it once.
    _settingsButton->OnClick.Remove(menu, &InGameSettingsMenuController::OnOpenSettings);
    _settingsButton->OnClick.Add(menu, &InGameSettingsMenuController::OnOpenSettings);
    _settingsButton->IsInteractable = true;
}

bool LevelFrame::IsOpen()
{
    const InGameSettingsMenuController* menu = InGameSettingsMenuController::Instance;
    // A menu or manager that doesn't exist counts as closed.
    return (menu && menu->IsOpen()) || (PowerupManager::Instance && PowerupManager::Instance->IsShopOpen());
}

void LevelFrame::Close()
{
    if (InGameSettingsMenuController::Instance)
        InGameSettingsMenuController::Instance->OnCloseSettings();
    if (PowerupManager::Instance)
        PowerupManager::Instance->CloseShop();
}

std::string LevelFrame::GetTitle(const std::string& prefix, int level, const std::string& randomModeName)
{
    const CoreKit::GameModeInterface* mode = CoreKit::GameModeRuntimeManager::PeekMode();
    // Without a running mode the title is the numbered one. The space is added here, so the prefix
    // needs none at its end.
    return mode && mode->IsRandomLevel() ? randomModeName : prefix + " " + std::to_string(level);
}
}
