#pragma once

#include "engine/core/DateTime.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/interface/Toggle.h"
#include "game/common/progression/BoosterAndPowerupSettings.h"

namespace Common
{
class BoosterShopPopup;

enum class BoosterToggleState
{
    NONE,
    ACTIVE,
    COUNT,
    EMPTY,
    INFINITE,
    LOCKED
};
NAMES(BoosterToggleState, NONE, ACTIVE, COUNT, EMPTY, INFINITE, LOCKED)

// Chooses a booster for the next level. Without one in stock it opens the shop; while a booster is infinite it is always
// chosen. Nothing is taken from the stock before the level is entered.
class BoosterToggle : public Component
{
public:
    void SetUp(int level, int boosterNum, const ItemInfos& library, CanvasGroup* panelParentGroup,
               BoosterShopPopup* boosterShopPopup);
    // The number is its place among its siblings.
    void SetUp(int level, const ItemInfos& library, CanvasGroup* panelParentGroup, BoosterShopPopup* boosterShopPopup);

    int BoosterNum() const { return _boosterNum; }
    bool IsToggleOn() const { return _toggle && _toggle->IsOn; }
    void ToggleOff();
    bool IsBoosterOwned() const; // some of it, or all for a time
    void OnCompletePurchase();   // it is chosen
    void OnToggle(bool isOn);

    void OnCreated() override;
    void Update() override;

private:
    Ref<Toggle> _toggle;
    Ref<Image> _boosterImage;
    Ref<Image> _infiniteBoosterImage;
    Ref<Object> _activeVisuals;
    Ref<Text> _nameText;
    Ref<Object> _lockVisual;
    Ref<Text> _unlockLevelText; // promises when
    Ref<Object> _timeBanner;
    Ref<Text> _timerTextDays;
    Ref<Text> _timerTextHours;
    Ref<Text> _timerTextMinutes;
    Ref<Image> _deselectedImage;
    Ref<Image> _selectedImage;
    Ref<Text> _counterText;
    Ref<Image> _checkmarkImage;
    Ref<Image> _infinityImage;
    Ref<Image> _plusIcon;

    Ref<BoosterShopPopup> _boosterShopPopup;
    Ref<CanvasGroup> _panelParentGroup;
    std::string _infiniteKeyString;
    int _boosterNum = 0;
    int _boosterCount = 0;
    DateTime _timerInfiniteEndTime;
    BoosterToggleState _state = BoosterToggleState::NONE;

    void SetLocked(bool locked);
    void RefreshCount();
    void OnGoodsArrived(); // a purchase may hold boosters of any kind
    void EnterCountOrEmpty();
    void EnterActive();
    void StartInfinite();
    void ShowInfinite(bool isInfinite);
    void ShowTimeLeft();

    FIELDS(_toggle, _boosterImage, _infiniteBoosterImage, _activeVisuals, _nameText, _lockVisual, _unlockLevelText,
           _timeBanner, _timerTextDays, _timerTextHours, _timerTextMinutes, _deselectedImage, _selectedImage,
           _counterText, _checkmarkImage, _infinityImage, _plusIcon)
    WATCH(_state, _boosterNum, _boosterCount)
};
}
