/*
 * Lets the player choose a booster before a level and keeps its pictures in step with a state.
 * SetUp picks the first state from the level, the stock and the infinite time. Taps reach
 * OnToggle, which moves between COUNT and ACTIVE or opens the shop popup from EMPTY; the popup
 * answers through ToggleOff or OnCompletePurchase. Store purchases arrive through OnGoodsArrived,
 * and Update ends INFINITE when its time is up.
 */
#include "BoosterToggle.h"

#include "BoosterShopPopup.h"
#include "engine/world/Clock.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/ui/Parts.h"
#include "game/shop/purchases/IAPDialogsController.h"

#include <algorithm>

namespace Common
{
namespace
{
void ShowTime(Text* label, bool shown, const std::string& time)
{
    Show(label, shown);
    Write(label, time);
}
}

void BoosterToggle::OnCreated()
{
    if (!_toggle)
        _toggle = Get<Toggle>();
    if (_toggle)
        _toggle->Changed.Add(this, &BoosterToggle::OnToggle);
    if (IAPDialogsController::Instance)
        IAPDialogsController::Instance->UpdateStoreHUD.Add(this, &BoosterToggle::OnGoodsArrived);
}

// Sibling index 0 becomes booster 1, so reordering the toggles in the scene changes which booster
// each one offers.
void BoosterToggle::SetUp(int level, const ItemInfos& library, CanvasGroup* panelParentGroup,
                          BoosterShopPopup* boosterShopPopup)
{
    SetUp(level, GetObject().GetSiblingIndex() + 1, library, panelParentGroup, boosterShopPopup);
}

void BoosterToggle::SetUp(int level, int boosterNum, const ItemInfos& library, CanvasGroup* panelParentGroup,
                          BoosterShopPopup* boosterShopPopup)
{
    _boosterNum = boosterNum;
    const BoosterOrPowerupInfo* item = FindItem(library, boosterNum);
    if (!item)
    {
        Log::Error("Cannot find booster info for booster number {}", boosterNum);
        return;
    }
    _panelParentGroup = panelParentGroup;
    _boosterShopPopup = boosterShopPopup;
    _infiniteKeyString = StatDescriptions::INFINITE_BOOST_END_TIME + std::to_string(boosterNum);

    Write(_unlockLevelText, "Level " + std::to_string(item->Level));
    // ShowInfinite also makes the toggle interactable, so it has to run before SetLocked. The
    // other way round a locked booster could be switched.
    ShowInfinite(false);
    _toggle->SetSilently(false); // a choice made for an earlier level
    SetLocked(level < item->Level);
    if (_state == BoosterToggleState::LOCKED)
        return;
    // For an item of level 10, level 9 has returned above, level 10 unlocks it with the award, and
    // level 11 skips the award. RefreshCount follows, so that the count is read after the unlock.
    if (level == item->Level && ProgressionHandler::Exists())
        ProgressionHandler::Instance()->UnlockBoost(boosterNum, item->NumAwardedAfterUnlock);
    for (Image* image : {_boosterImage.Get(), _infiniteBoosterImage.Get()})
        if (image)
            image->Sprite = item->Texture;
    Write(_nameText, item->Name);
    RefreshCount();

    // Infinite time goes before the stock: even with a count of 0 the booster is chosen and needs
    // no shop.
    if (ProgressionHandler::Exists() && !ProgressionHandler::Instance()->HasInfiniteTimeExpired(_infiniteKeyString))
        return StartInfinite();
    EnterCountOrEmpty();
}

void BoosterToggle::SetLocked(bool locked)
{
    // NONE is a passing state here: SetUp goes on to INFINITE, COUNT or EMPTY.
    _state = locked ? BoosterToggleState::LOCKED : BoosterToggleState::NONE;
    Show(_lockVisual, locked);
    Show(_activeVisuals, !locked);
    _toggle->IsInteractable = !locked;
}

void BoosterToggle::RefreshCount()
{
    _boosterCount = ProgressionHandler::Exists() ? ProgressionHandler::Instance()->GetBoostCount(_boosterNum) : 0;
    Write(_counterText, _boosterCount);
}

// Also deselects, whichever state came before. It uses the count last read, so RefreshCount has to
// run first when the stock may have changed.
void BoosterToggle::EnterCountOrEmpty()
{
    const bool isEmpty = _boosterCount <= 0;
    _state = isEmpty ? BoosterToggleState::EMPTY : BoosterToggleState::COUNT;
    // Without a popup an empty booster has nothing to offer. OnGoodsArrived lifts this once there
    // is stock.
    if (isEmpty && !_boosterShopPopup)
        _toggle->IsInteractable = false;
    Show(_counterText, !isEmpty);
    Show(_deselectedImage, !isEmpty);
    Show(_plusIcon, isEmpty);
    Show(_selectedImage, false);
    Show(_infinityImage, false);
    Show(_checkmarkImage, false);
}

void BoosterToggle::EnterActive()
{
    _state = BoosterToggleState::ACTIVE;
    Show(_deselectedImage, false);
    Show(_selectedImage, true);
    Show(_infinityImage, false);
    Show(_checkmarkImage, true);
    Show(_counterText, false);
    Show(_plusIcon, false);
}

void BoosterToggle::OnToggle(bool isOn)
{
    // An infinite booster stays chosen and a locked one stays locked, whatever the toggle reports.
    if (_state == BoosterToggleState::INFINITE || _state == BoosterToggleState::LOCKED)
        return;
    // Switching on from EMPTY leaves the state alone; the popup settles it later through ToggleOff
    // or OnCompletePurchase.
    if (!isOn)
        EnterCountOrEmpty();
    else if (_state == BoosterToggleState::COUNT)
        EnterActive();
    else if (_state == BoosterToggleState::EMPTY && _boosterShopPopup)
        _boosterShopPopup->OnOpen(_boosterNum, this, _panelParentGroup);
}

// Nobody taps it: it goes off unheard.
void BoosterToggle::ToggleOff()
{
    _toggle->SetSilently(false);
    OnToggle(false);
}

bool BoosterToggle::IsBoosterOwned() const
{
    if (!ProgressionHandler::Exists())
        return false;
    const ProgressionHandler& player = *ProgressionHandler::Instance();
    return player.GetBoostCount(_boosterNum) > 0 || !player.HasInfiniteTimeExpired(_infiniteKeyString);
}

void BoosterToggle::OnCompletePurchase()
{
    RefreshCount();
    if (ProgressionHandler::Exists() && !ProgressionHandler::Instance()->HasInfiniteTimeExpired(_infiniteKeyString))
        return StartInfinite();
    // Moves the state from EMPTY to COUNT, from which OnToggle goes on to ACTIVE. From EMPTY it
    // would open the popup again.
    EnterCountOrEmpty();
    _toggle->SetSilently(true);
    OnToggle(true);
}

void BoosterToggle::OnGoodsArrived()
{
    if (_state == BoosterToggleState::NONE || _state == BoosterToggleState::LOCKED)
        return;
    RefreshCount();
    if (!ProgressionHandler::Instance()->HasInfiniteTimeExpired(_infiniteKeyString))
        return StartInfinite();
    // COUNT and ACTIVE need just the new number, already written above, so a choice the player
    // made survives.
    if (_state != BoosterToggleState::EMPTY || _boosterCount == 0)
        return;
    _toggle->IsInteractable = true;
    EnterCountOrEmpty();
}

// An infinite booster

void BoosterToggle::StartInfinite()
{
    // Kept so that Update can compare it with the clock without asking the handler. A longer time
    // bought meanwhile comes in through OnGoodsArrived, which calls this again.
    _timerInfiniteEndTime = ProgressionHandler::Instance()->GetInfiniteEndTime(_infiniteKeyString);
    _state = BoosterToggleState::INFINITE;
    Show(_deselectedImage, false);
    Show(_selectedImage, true);
    Show(_infinityImage, true);
    Show(_checkmarkImage, false);
    Show(_counterText, false);
    Show(_plusIcon, false);
    _toggle->SetSilently(true);
    ShowInfinite(true);
    ShowTimeLeft();
}

void BoosterToggle::ShowInfinite(bool isInfinite)
{
    Show(_timeBanner, isInfinite);
    Show(_nameText, !isInfinite); // the time takes its place
    Show(_boosterImage, !isInfinite);
    Show(_infiniteBoosterImage, isInfinite);
    _toggle->IsInteractable = !isInfinite;
}

void BoosterToggle::Update()
{
    if (_state != BoosterToggleState::INFINITE)
        return;
    if (_timerInfiniteEndTime > Clock::GetUtcNow())
        return ShowTimeLeft();
    // The time is up, and the booster falls back to its stock. ShowInfinite goes before
    // EnterCountOrEmpty, which may make the toggle uninteractable again.
    _toggle->SetSilently(false);
    ShowInfinite(false);
    EnterCountOrEmpty();
}

void BoosterToggle::ShowTimeLeft()
{
    // The clock is read again after the check in Update, so the end may just have passed. Zero is
    // the floor, which keeps negative times out of the labels.
    const TimeSpan left = std::max(TimeSpan{}, _timerInfiniteEndTime - Clock::GetUtcNow());
    const bool hasDays = left.Days() > 0;
    const bool hasHours = left.Hours() > 0;
    const std::string minutes = fmt::format("{:02}:{:02}", left.Minutes(), left.Seconds());
    const std::string hours = fmt::format("{:02}:{}", left.Hours(), minutes);
    // One label shows at a time: 1 day, 2 hours, 3 minutes and 4 seconds read 01:02:03:04, without
    // the day 02:03:04, and without the hours 03:04.
    ShowTime(_timerTextDays, hasDays, fmt::format("{:02}:{}", left.Days(), hours));
    ShowTime(_timerTextHours, !hasDays && hasHours, hours);
    ShowTime(_timerTextMinutes, !hasDays && !hasHours, minutes);
}
}

REGISTER_COMPONENT(Common::BoosterToggle)
