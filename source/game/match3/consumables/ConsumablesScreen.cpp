#include "ConsumablesScreen.h"

#include "ShuffleConsumable.h"

#include "engine/core/Log.h"
#include "game/levelframe/items/PowerupManager.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/levelframe/InGameSettingsMenuController.h"
#include "game/common/utilities/Utilities.h"
#include "game/match3/session/GameModeBase.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::ConsumablesScreen)

namespace Match3
{
namespace
{
// The button that a running tutorial waits for, in capitals.
std::string GetAwaitedButton()
{
    return TutorialManager::Instance ? Utilities::ToUpper(TutorialManager::Instance->GetButtonActionTriggerName()) : "";
}

void DisablePowerups()
{
    if (Common::PowerupManager::Instance)
        Common::PowerupManager::Instance->ToggleAllSelectables(false, true);
}
}

void ConsumablesScreen::OnCreated()
{
    Instance = this;
    _depths.Remember(_camerasToPushBack);
}

void ConsumablesScreen::Show(const Consumable& consumable)
{
    const std::string awaitedButton = GetAwaitedButton();
    if (awaitedButton == "HAMMER")
        return DisablePowerups(); // the tutorial explains that one itself
    const auto* library =
        Common::GameModeSettings::GetBoosterAndPowerupGameModeSettings(GameModeBase::Instance->GetGameName());
    const Common::BoosterOrPowerupInfo* info =
        library ? Common::FindItem(library->PowerupLibrary, consumable.GetNumKey()) : nullptr;
    if (!info)
        return Log::Error("Missing powerup info for powerup with NumKey {}", consumable.GetNumKey());

    _parent->SetActive(true);
    _topPanelObject->SetActive(true);
    _nameText->SetContent(info->Name);
    _descriptionText->SetContent(info->Description);
    _image->Sprite = info->Texture;
    DisablePowerups();
    if (Common::InGameSettingsMenuController::Instance)
        Common::InGameSettingsMenuController::Instance->OnCloseSettings();

    const auto* shuffle = dynamic_cast<const ShuffleConsumable*>(&consumable);
    _consumableButton->GetObject().SetActive(shuffle);
    _consumableButton->OnClick.Remove(_confirmation);
    if (shuffle) // it belongs to the template, which stays
        _confirmation = _consumableButton->OnClick.Add(this, [shuffle] { shuffle->OnClick(); });
    else
        _depths.PushBack(_cameraDepthBelowTiles);
    if (!awaitedButton.empty())
        ShowAboveTutorial(awaitedButton);
}

void ConsumablesScreen::ShowAboveTutorial(const std::string& awaitedButton)
{
    Action<> failed;
    failed.Add(this, &ConsumablesScreen::Hide);
    TutorialManager::Instance->AddTutorialFailedListener(failed);
    if (awaitedButton != "ARROW" && awaitedButton != "CANNON")
        return;
    _tutorialTopPanel = &Object::Clone(*_topPanelObject, TutorialManager::Instance->CopiedOverlaysParent());
    _topPanelObject->SetActive(false);
}

void ConsumablesScreen::Hide()
{
    _depths.Restore();
    HideButKeepDepth();
}

void ConsumablesScreen::HideButKeepDepth()
{
    _consumableButton->OnClick.Remove(_confirmation);
    _parent->SetActive(false);
    if (_tutorialTopPanel)
        _tutorialTopPanel->Destroy();
}
}
