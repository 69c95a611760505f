/*
 * Sells a booster over the dialog that holds its toggle. OnOpen fades that dialog and shows the
 * item; each way out restores the dialog and reports to the toggle. OnClose switches the toggle
 * off, while a purchase, or a coin shop visit that brought the booster, goes through Choose and
 * selects it.
 */
#include "BoosterShopPopup.h"

#include "BoosterToggle.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/menu/MainMenuMetaController.h"

namespace Common
{
void BoosterShopPopup::OnOpen(int numKey, BoosterToggle* toggle, CanvasGroup* priorDialogCanvasGroup)
{
    _boosterToggle = toggle;
    // Forgets the last item, so that an unknown number leaves nothing for OnPurchase to sell.
    _currItemInfo.reset();
    const BoosterOrPowerupInfo* item = GetItemInfo(numKey);
    if (!item)
        return;
    _priorDialogCanvasGroup = priorDialogCanvasGroup;
    ShowPriorDialog(false);
    Show(*item);
}

void BoosterShopPopup::OnClose()
{
    ShowPriorDialog(true);
    if (_boosterToggle)
        _boosterToggle->ToggleOff();
    Hide();
}

void BoosterShopPopup::OnPurchase()
{
    // CanPay comes last, because it reads the other two and may open the coin shop.
    if (!ProgressionHandler::Exists() || !_currItemInfo || !CanPay())
        return;
    ProgressionHandler& player = *ProgressionHandler::Instance();
    player.UpdateBoost(_currItemInfo->NumKey, _currItemInfo->QuickBuyAmount);
    player.SpendCoins(_currItemInfo->ItemID, _currItemInfo->QuickBuyCost, "booster shop");
    if (MainMenuMetaController::Instance)
        MainMenuMetaController::Instance->AddToCoinText(-_currItemInfo->QuickBuyCost, false);
    Choose();
    ProgressionHandler::SavePlayerToCloud();
}

void BoosterShopPopup::CloseCoinShop()
{
    if (_boosterToggle && _boosterToggle->IsBoosterOwned())
        Choose();
    else
        ItemShopPopup::CloseCoinShop();
}

// The goods have to be in stock by now, for the toggle reads its count again.
void BoosterShopPopup::Choose()
{
    ShowPriorDialog(true);
    Hide();
    if (_boosterToggle)
        _boosterToggle->OnCompletePurchase();
}

void BoosterShopPopup::ShowPriorDialog(bool shown)
{
    if (!_priorDialogCanvasGroup)
        return;
    _priorDialogCanvasGroup->Alpha = shown ? 1 : 0;
    _priorDialogCanvasGroup->IsInteractable = shown;
    _priorDialogCanvasGroup->StopsClicks = shown;
}
}

REGISTER_COMPONENT(Common::BoosterShopPopup)
