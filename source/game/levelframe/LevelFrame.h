#pragma once

#include "engine/interface/Button.h"
#include "engine/world/Template.h"
#include "game/levelframe/items/PowerupManager.h"
#include "game/common/progression/GameModeSettings.h"

class Camera;

namespace CoreKit
{
class GameModeInterface;
}

namespace Common
{
// What stands around a level in every mode: its settings menu and its row of powerups. The mode owns it, and asks
// whether any of it is open: then play waits.
class LevelFrame
{
public:
    explicit LevelFrame(CoreKit::GameModeInterface& mode) : _mode(mode) {}

    // Nobody pays for a level that can't be played.
    void LeaveUnopened(int levelIndex) const;

    // The button answers once the menu has been activated.
    void CreateMenu(const Asset<Template>& prefab, Button* settingsButton, Camera* camera, Object* parent);
    void ActivateMenu(const Action<>& onQuit) const;

    // With the events of PowerupManager::Setup, and what may follow there.
    template <class... Arguments>
    void SetUpPowerups(int levelIndex, const Arguments&... arguments) const
    {
        const auto* items = GameModeSettings::GetBoosterAndPowerupGameModeSettings(GetGameName());
        if (items && PowerupManager::Instance)
            PowerupManager::Instance->Setup(*items, levelIndex, arguments...);
    }

    static bool IsOpen(); // its menu or shop: the level stands still below them
    static void Close();  // what is open must not outlive the level

    // How its dialogs are headed: "Level 12", or by the jam session that it belongs to.
    static std::string GetTitle(const std::string& prefix, int level, const std::string& randomModeName);

private:
    CoreKit::GameModeInterface& _mode;
    Ref<Button> _settingsButton;

    std::string GetGameName() const;
};
}
