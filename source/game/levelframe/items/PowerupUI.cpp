/*
 * Shows one powerup as locked, free, in stock or for sale, and lets the player pick it up or buy
 * it. Setup derives the state from level and stock, UpdateUI draws it and turns UNLOCKED into SHOP
 * when the stock is gone, and SetUsable decides which control answers. A purchase runs from
 * OpenShop through the popup back to OnPurchase, which arms the powerup.
 */
#include "PowerupUI.h"

#include "PowerupShopPopup.h"

#include "engine/interface/Pointer.h"
#include "engine/interface/Tap.h"
#include "engine/interface/Toggle.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/sound/ButtonSound.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/Parts.h"

namespace Common
{
void PowerupUI::Setup(const ItemInfos& library, int currLevel, PowerupShopPopup* powerupShopPopup,
                      const Asset<Picture>& addButtonSprite, const Action<>& gameModeOnPurchaseEvent)
{
    _powerupShopPopup = powerupShopPopup;
    _gameModeOnPurchaseEvent = gameModeOnPurchaseEvent;
    if (_addButtonVisual && !addButtonSprite.GetName().empty())
        _addButtonVisual->Sprite = addButtonSprite;
    if (_buyButton)
    {
        // Removed first, so that a second Setup doesn't make one click open the shop twice.
        _buyButton->OnClick.Remove(this, &PowerupUI::OpenShop);
        _buyButton->OnClick.Add(this, &PowerupUI::OpenShop);
    }

    _powerupNum = GetObject().GetSiblingIndex() + 1;
    // Without an entry a fresh button stays in NONE, and UpdateUI leaves its parts as they are.
    if (const BoosterOrPowerupInfo* item = FindItem(library, _powerupNum))
    {
        // An item of level 5 is LOCKED at level 4 and DOUNLOCK, thus free, at level 5. From level
        // 6 on the stock decides between UNLOCKED and SHOP.
        _isFree = item->Level == currLevel;
        _unlockReward = item->NumAwardedAfterUnlock;
        _count = ReadCount();
        Write(_unlockLevelText, "Level " + std::to_string(item->Level));
        if (item->Level > currLevel)
            _lockState = LockState::LOCKED;
        else if (_isFree)
            _lockState = LockState::DOUNLOCK;
        else
            _lockState = _count > 0 ? LockState::UNLOCKED : LockState::SHOP;
    }
    UpdateUI();
}

void PowerupUI::UpdateUI()
{
    if (_lockState == LockState::NONE)
        return;
    Show(_lockVisual, _lockState == LockState::LOCKED);
    Show(_activeVisuals, _lockState != LockState::LOCKED);
    if (_lockState == LockState::LOCKED)
        return;
    // The free offer is shown whatever the stock, and no count is written.
    if (_lockState == LockState::DOUNLOCK)
        return ShowParts(false, true, false);

    _count = ReadCount();
    if (_lockState == LockState::UNLOCKED && _count > 0)
    {
        ShowParts(true, false, false);
        Write(_counterText, _count);
        return;
    }
    // Reached from SHOP even with stock: whoever adds some has to set UNLOCKED before calling
    // this.
    _lockState = LockState::SHOP;
    ShowParts(false, false, true);
}

void PowerupUI::ShowParts(bool hasCount, bool isFree, bool sells)
{
    Show(_countParent, hasCount);
    Show(_freeBanner, isFree);
    if (_buyButton)
        Show(&_buyButton->GetObject(), sells);
}

// At most one of the two controls answers: the powerup itself when free or in stock, the buy
// button in SHOP. A locked one offers neither.
void PowerupUI::SetUsable(bool usable)
{
    if (_selectable)
        _selectable->IsInteractable =
            usable && (_lockState == LockState::DOUNLOCK || _lockState == LockState::UNLOCKED);
    if (_buyButton)
        _buyButton->IsInteractable = usable && _lockState == LockState::SHOP;
}

void PowerupUI::ShowInHand(bool isInHand, bool mayPutBack)
{
    if (!_inHand)
        return;
    // This is called in every frame, so the sound waits for the change from hidden to shown.
    if (isInHand && !_inHand->GetObject().IsActiveSelf()) // a tap that the board refuses is not heard
        SoundManager::SoundManager::TryPlay(SoundManager::ButtonSound::CLICK_SFX);
    Show(_inHand, isInHand);
    _inHand->IsInteractable = mayPutBack;
}

// The second half of a double click means no more than the first: to pick it up.
void PowerupUI::PutBack()
{
    CoreKit::GameModeInterface* mode = CoreKit::GameModeRuntimeManager::PeekMode();
    if (!mode || Pointer::GetTap().IsDoubleClick())
        return;
    SoundManager::SoundManager::TryPlay(SoundManager::ButtonSound::CLICK_SFX);
    mode->PutPowerupBack();
}

void PowerupUI::FinishDoUnlock()
{
    // Ends a free offer once: the state changes below, so a second call grants nothing.
    if (_lockState != LockState::DOUNLOCK)
        return;
    if (ProgressionHandler::Exists())
        ProgressionHandler::Instance()->UnlockPowerup(_powerupNum, _unlockReward);
    _isFree = false;
    _lockState = LockState::UNLOCKED;
    // Comes after the reward, because it reads the stock again and would turn to SHOP at 0.
    UpdateUI();
}

void PowerupUI::SetShopStateToUnlocked()
{
    if (_lockState == LockState::SHOP)
        _lockState = LockState::UNLOCKED;
}

void PowerupUI::OpenShop()
{
    if (!_powerupShopPopup)
        return;
    Action<> bought;
    // Handed over as an action: the popup runs it after a purchase and drops it when the player
    // closes.
    bought.Add(this, &PowerupUI::OnPurchase);
    _powerupShopPopup->OnOpen(_powerupNum, bought);
}

// What was bought is armed at once.
void PowerupUI::OnPurchase()
{
    // The popup has already added the goods. Without this step UpdateUI would stay in SHOP despite
    // the new stock.
    _lockState = LockState::UNLOCKED;
    UpdateUI();
    // The powerup may be a button or a toggle in the scene; either is worked as if the player had
    // tapped it.
    if (auto* button = dynamic_cast<Button*>(_selectable.Get()))
        button->OnClick();
    else if (auto* toggle = dynamic_cast<Toggle*>(_selectable.Get()))
        toggle->Set(true);
    // Follows the arming, so the mode hears of the purchase after the control has acted.
    _gameModeOnPurchaseEvent();
}

// Without a handler the stock counts as 0, which leads to SHOP unless the powerup is locked or
// free.
int PowerupUI::ReadCount() const
{
    return ProgressionHandler::Exists() ? ProgressionHandler::Instance()->GetPowerupCount(_powerupNum) : 0;
}
}

REGISTER_COMPONENT(Common::PowerupUI)
