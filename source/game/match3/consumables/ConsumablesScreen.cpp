/*
 * Fills a panel with the name, text and picture of the chosen consumable and pushes cameras back
 * for one that needs a target. During a tutorial a copy of the top panel appears above the overlay
 * instead. Sweeps and the shuffle call HideButKeepDepth when their animation starts and Hide when
 * it strikes, while the hammer calls Hide at once.
 */
#include "ConsumablesScreen.h"

#include "ShuffleConsumable.h"

#include "engine/core/Log.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/levelframe/InGameSettingsMenuController.h"
#include "game/match3/session/GameModeBase.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::ConsumablesScreen)

namespace Match3
{
namespace
{
// By a running tutorial.
std::string GetAwaitedButton()
{
    return TutorialManager::Instance ? TutorialManager::Instance->GetButtonActionTriggerName() : "";
}
}

void ConsumablesScreen::OnCreated()
{
    Instance = this;
    // Taken before the first PushBack, so that Restore can bring back the original depths.
    _depths.Remember(_camerasToPushBack);
}

void ConsumablesScreen::Show(const Consumable& consumable)
{
    const std::string awaitedButton = GetAwaitedButton();
    if (awaitedButton == "HammerButton")
        return; // the tutorial explains that one itself
    const auto* library =
        Common::GameModeSettings::GetBoosterAndPowerupGameModeSettings(GameModeBase::Instance->GetGameName());
    const Common::BoosterOrPowerupInfo* info =
        library ? Common::FindItem(library->PowerupLibrary, consumable.GetNumKey()) : nullptr;
    if (!info)
        return Log::Error("Missing powerup info for powerup with NumKey {}", consumable.GetNumKey());

    _nameText->SetContent(info->Name);
    _descriptionText->SetContent(info->Description);
    _image->Sprite = info->Texture;
    // Comes before the SetActive calls below, which test whether a copy was made.
    if (!awaitedButton.empty())
        ShowAboveTutorial();
    const auto* shuffle = dynamic_cast<const ShuffleConsumable*>(&consumable);
    _topPanelObject->SetActive(!_tutorialTopPanel);
    // With a copy above the tutorial, the parent still shows for the shuffle but not for the
    // others.
    _parent->SetActive(shuffle || !_tutorialTopPanel);
    if (Common::InGameSettingsMenuController::Instance)
        Common::InGameSettingsMenuController::Instance->OnCloseSettings();

    _consumableButton->GetObject().SetActive(shuffle);
    // The old handler goes first, or a second Show of the shuffle would make one click confirm
    // twice.
    _consumableButton->OnClick.Remove(_confirmation);
    if (shuffle) // it belongs to the template, which stays
        _confirmation = _consumableButton->OnClick.Add(this, [shuffle] { shuffle->OnClick(); });
    else
        _depths.PushBack(_cameraDepthBelowTiles);
}

void ConsumablesScreen::ShowAboveTutorial()
{
    // Show comes here just when a button is awaited, and GetAwaitedButton can't name one without a
    // TutorialManager.
    _tutorialTopPanel = &Object::Clone(*_topPanelObject, TutorialManager::Instance->CopiedOverlaysParent());
    _tutorialTopPanel->GetRectangle()->SetSize(_topPanelObject->GetRectangle()->GetSize());
    _tutorialTopPanel->SetPosition(_topPanelObject->GetPosition());
    _tutorialTopPanel->SetActive(true);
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
    // The field is emptied before the panel is destroyed, so a second call skips this and the next
    // Show finds no copy.
    if (const Ref<Object> panel = std::exchange(_tutorialTopPanel, nullptr))
        panel->Destroy();
}
}
