/*
 * Sells powerups during a level and tells the game when the popup opens and closes. OnOpen keeps
 * the button's action, OnPurchase runs it once the goods are in stock, and OnClose drops it. A
 * coin shop visit that brought the powerup closes the popup without running that action.
 */
#include "PowerupShopPopup.h"

#include "engine/drawing/Camera.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/levelframe/InGameSettingsMenuController.h"

#include <utility>

namespace Common
{
void PowerupShopPopup::OnOpen(int numKey, const Action<>& onPurchaseEvent)
{
    const BoosterOrPowerupInfo* item = GetItemInfo(numKey);
    if (!item)
        return;
    // Raised after the item is found, so an unknown number doesn't announce an opening that no
    // closing follows.
    _onOpenEvent();
    _onPurchaseEvent = onPurchaseEvent;
    if (InGameSettingsMenuController::Instance)
        InGameSettingsMenuController::Instance->OnCloseSettings();
    Show(*item);
}

void PowerupShopPopup::OnClose()
{
    _onCloseEvent();
    _onPurchaseEvent.Clear();
    Hide();
}

void PowerupShopPopup::OnPurchase()
{
    if (!ProgressionHandler::Exists() || !_currItemInfo || !CanPay())
        return;
    ProgressionHandler& player = *ProgressionHandler::Instance();
    player.UpdatePowerup(_currItemInfo->NumKey, _currItemInfo->QuickBuyAmount);
    player.SpendCoins(_currItemInfo->ItemID, _currItemInfo->QuickBuyCost, "powerup shop");
    // Taken out of the field before the close event, so it runs once and nothing is left for a
    // later purchase.
    const Action<> bought = std::exchange(_onPurchaseEvent, {});
    Hide();
    _onCloseEvent();
    bought(); // last, for a game that still waits can't arm it
    ProgressionHandler::SavePlayerToCloud();
}

void PowerupShopPopup::CloseCoinShop()
{
    if (ProgressionHandler::Exists() && ProgressionHandler::Instance()->GetPowerupCount(_currItemInfo->NumKey) > 0)
        OnClose();
    else
        ItemShopPopup::CloseCoinShop();
}

void PowerupShopPopup::SetCamera(Camera* camera, std::optional<int> sortOrder)
{
    if (!_canvas)
        return;
    _canvas->DrawnBy = camera;
    // Without a sort order the canvas keeps its own.
    _canvas->Order = sortOrder.value_or(_canvas->Order);
}
}

REGISTER_COMPONENT(Common::PowerupShopPopup)
