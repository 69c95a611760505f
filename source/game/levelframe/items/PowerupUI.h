#pragma once

#include "engine/drawing/Picture.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "game/common/progression/BoosterAndPowerupSettings.h"

namespace Common
{
class PowerupShopPopup;

enum class LockState
{
    NONE,
    LOCKED,
    DOUNLOCK, // unlocks in this level, and is free until then
    UNLOCKED,
    SHOP // none left: the button sells
};
NAMES(LockState, NONE, LOCKED, DOUNLOCK, UNLOCKED, SHOP)

// The button of one powerup beside the board. Its number is its place among its siblings.
class PowerupUI : public Component
{
public:
    // May be called again for each try of a level; a button never listens twice.
    void Setup(const ItemInfos& library, int currLevel, PowerupShopPopup* powerupShopPopup,
               const Asset<Picture>& addButtonSprite, const Action<>& gameModeOnPurchaseEvent);
    void UpdateUI();
    void SetUsable(bool usable); // its powerup, or its shop when there is none left
    void ShowInHand(bool isInHand, bool mayPutBack);
    void FinishDoUnlock();
    void SetShopStateToUnlocked();
    bool IsNew() const { return _lockState == LockState::DOUNLOCK; }
    bool IsLocked() const { return _lockState == LockState::LOCKED; }
    int GetNumber() const { return _powerupNum; }
    bool IsMatchingAndNotFree(int powerupNum) const { return _powerupNum == powerupNum && !_isFree; }

    void OpenShop();
    void OnPurchase();
    void PutBack();

private:
    Ref<Text> _counterText;
    Ref<Control> _selectable; // a button or a toggle
    Ref<Object> _activeVisuals;
    Ref<Object> _countParent;
    Ref<Object> _freeBanner;
    Ref<Button> _buyButton;
    Ref<Object> _lockVisual;
    Ref<Text> _unlockLevelText; // promises when
    Ref<Image> _addButtonVisual;
    Ref<Button> _inHand; // lies over it while the player holds its powerup, and puts that back

    Ref<PowerupShopPopup> _powerupShopPopup;
    Action<> _gameModeOnPurchaseEvent;
    int _powerupNum = 0;
    int _count = 0;
    int _unlockReward = 0;
    bool _isFree = false;
    LockState _lockState = LockState::NONE;

    int ReadCount() const;
    void ShowParts(bool hasCount, bool isFree, bool sells);

    FIELDS(_counterText, _selectable, _activeVisuals, _countParent, _freeBanner, _buyButton, _lockVisual,
           _unlockLevelText, _addButtonVisual, _inHand)
    WATCH(_powerupNum, _count, _isFree, _lockState)
    OPERATIONS(PutBack)
};
}
