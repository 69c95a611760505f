/*
 * Runs the row of powerup buttons in a level together with the one shop popup they share. Setup
 * comes first: it creates and fills the shop, then hands it to each button with the level. After
 * that LateUpdate asks the mode and the tutorial what is in hand and what may be used, and passes
 * the answer on to the buttons. ConsumePowerup takes from the stock or ends a free offer, and
 * store purchases come in through OnIAPUpdateUI.
 */
#include "PowerupManager.h"

#include "PowerupShopPopup.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Input.h"
#include "engine/interface/Picking.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/levelframe/LevelFrame.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>

namespace Common
{
// The first one stays; a later one destroys its own object.
void PowerupManager::OnCreated()
{
    if (Instance)
        GetObject().Destroy();
    else
        Instance = this;
}

void PowerupManager::Setup(const BoosterAndPowerupGameModeLibrary& settings, int currLevel, const Action<>& onOpenEvent,
                           const Action<>& onCloseEvent, const Action<>& onPurchaseEvent)
{
    // The empty assets keep the shop prefab and the add picture that are already set.
    Setup(settings, currLevel, onOpenEvent, onCloseEvent, {}, {}, onPurchaseEvent);
}

void PowerupManager::Setup(const BoosterAndPowerupGameModeLibrary& settings, int currLevel, const Action<>& onOpenEvent,
                           const Action<>& onCloseEvent, const Asset<Template>& powerupShopPrefab,
                           const Asset<Picture>& addButtonSprite, const Action<>& onPurchaseEvent)
{
    if (!powerupShopPrefab.GetName().empty())
        _powerupShopPopupPrefab = powerupShopPrefab;
    // A second Setup reuses the popup and just fills it anew.
    if (!_powerupShopPopup && _powerupShopPopupPrefab)
        CreateShop();
    if (_powerupShopPopup)
        _powerupShopPopup->Init(settings.PowerupLibrary, onOpenEvent, onCloseEvent);

    // After the last level early ones come back. What was unlocked on the way stays so.
    if (ProgressionHandler::Exists())
        currLevel = std::max(currLevel, ProgressionHandler::Instance()->GetLevelsCompleted(settings.GameMode) + 1);
    for (const Ref<PowerupUI>& button : _powerupSelectables)
        button->Setup(settings.PowerupLibrary, currLevel, _powerupShopPopup, addButtonSprite, onPurchaseEvent);
}

void PowerupManager::LateUpdate()
{
    const TutorialManager* lesson = TutorialManager::Instance;
    const bool isTaught = lesson && lesson->IsTutorialRunning;
    CoreKit::GameModeInterface* mode = CoreKit::GameModeRuntimeManager::PeekMode();
    // Comes before the hand is read below, so that the glow goes out in the same frame. During a
    // lesson nothing is put back.
    if (mode && !isTaught && mode->GetPowerupInHand() != 0 && IsToBePutBack())
        mode->PutPowerupBack();
    const int inHand = mode ? mode->GetPowerupInHand() : 0;
    // In a lesson the buttons work just while it waits for a button. Otherwise a powerup in hand
    // keeps them usable, so that the player can switch to another.
    const bool mayUse = isTaught ? lesson->CompareTriggerType(Common::TutorialKit::TriggerType::BUTTON)
                                 : inHand != 0 || (mode && mode->MayUsePowerups());
    for (const Ref<PowerupUI>& button : _powerupSelectables)
    {
        button->SetUsable(mayUse && (!isTaught || button->IsNew()));
        // 0 stands for an empty hand and must not match a button.
        button->ShowInHand(inHand != 0 && inHand == button->GetNumber(), !isTaught);
    }
}

// The board is behind all canvases: whoever touches one of them, but no button that answers, doesn't aim. A locked
// powerup only rattles.
bool PowerupManager::IsToBePutBack() const
{
    if (LevelFrame::IsOpen())
        return true;
    const Vector2 finger = Input::GetPosition();
    // Counts just in the frame in which the finger goes down. Where no canvas is hit, the touch is
    // for the board, and the powerup stays in hand.
    if (!Input::WentDown() || Picking::At(finger).empty())
        return false;
    const Control* touched = Picking::ControlAt(finger);
    // A touch on a usable control is left to that control, unless it lies inside a locked button.
    return !touched || !touched->MayBeUsed() ||
           std::ranges::any_of(_powerupSelectables, [=](const Ref<PowerupUI>& button)
                               { return button->IsLocked() && touched->GetObject().IsInside(button->GetObject()); });
}

void PowerupManager::CreateShop()
{
    // It covers the screen, so it does not stand inside the row.
    _powerupShopPopup = Object::Create(*_powerupShopPopupPrefab).GetInChildren<PowerupShopPopup>(true);
    if (!_powerupShopPopup)
        return;
    // Without the override the canvas keeps its own sort order.
    _powerupShopPopup->SetCamera(_shopCamera,
                                 _overrideShopCanvasSortOrder ? std::optional(_shopCanvasSortOrder) : std::nullopt);
    _powerupShopPopup->GetObject().SetActive(false);
}

// For a powerup that isn't free, the stock is reduced by numToUse. A free one goes to
// FinishDoUnlock instead, which grants its reward and ends the offer without reducing the stock.
void PowerupManager::ConsumePowerup(int powerupNum, int numToUse)
{
    for (const Ref<PowerupUI>& button : _powerupSelectables)
        if (button->IsMatchingAndNotFree(powerupNum) && ProgressionHandler::Exists())
            ProgressionHandler::Instance()->UsePowerup(powerupNum, numToUse);
        else if (button->GetNumber() == powerupNum)
            button->FinishDoUnlock();
    // Reads the stock again, so a button whose last piece went turns to selling.
    for (const Ref<PowerupUI>& button : _powerupSelectables)
        button->UpdateUI();
}

void PowerupManager::FinishDoUnlock()
{
    for (const Ref<PowerupUI>& button : _powerupSelectables)
        button->FinishDoUnlock();
}

std::vector<const PowerupUI*> PowerupManager::GetNewPowerups() const
{
    // The pointers are to the buttons of the row, which the caller doesn't own.
    std::vector<const PowerupUI*> unlocked;
    for (const Ref<PowerupUI>& button : _powerupSelectables)
        if (button->IsNew())
            unlocked.push_back(button);
    return unlocked;
}

bool PowerupManager::IsShopOpen() const
{
    return _powerupShopPopup && _powerupShopPopup->IsOpen();
}

void PowerupManager::CloseShop()
{
    if (_powerupShopPopup)
        _powerupShopPopup->CloseAll();
}

void PowerupManager::OnIAPUpdateUI()
{
    for (const Ref<PowerupUI>& button : _powerupSelectables)
    {
        // UpdateUI doesn't leave SHOP by itself, so the state is lifted first. A button whose
        // count is still 0 falls back to SHOP at once.
        button->SetShopStateToUnlocked();
        button->UpdateUI();
    }
}
}

REGISTER_COMPONENT(Common::PowerupManager)
