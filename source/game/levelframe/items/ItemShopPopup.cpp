/*
 * Shows one item with its price and leads to the coin shop when the player has too few coins.
 * Derived popups call Show, then CanPay before they hand anything over. OpenCoinShop hides the
 * popup, and the closing of that shop comes back through CloseCoinShop. The popup's active flag
 * and the shop dialog together tell whether it is open.
 */
#include "ItemShopPopup.h"

#include "engine/interface/Texts.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"
#include "game/shop/purchases/IAPDialogsController.h"
#include "game/shop/shelves/ShopDialogController.h"

namespace Common
{
void ItemShopPopup::OnCreated()
{
    if (IAPDialogsController::Instance)
        IAPDialogsController::Instance->UpdateStoreHUD.Add(this, &ItemShopPopup::RefreshCoinCount);
}

void ItemShopPopup::Init(const ItemInfos& library, const Action<>& onOpenEvent, const Action<>& onCloseEvent)
{
    _itemInfos = library;
    _onOpenEvent = onOpenEvent;
    _onCloseEvent = onCloseEvent;
}

void ItemShopPopup::Show(const BoosterOrPowerupInfo& item)
{
    // Kept as a copy, because the purchase reads price and amount later.
    _currItemInfo = item;
    GetObject().SetActive(true);
    if (_itemImage)
        _itemImage->Sprite = item.Texture;
    Write(_titleText, item.Name);
    Write(_descriptionText, item.BuyDescription);
    Write(_buyCostText, Texts::Number(item.QuickBuyCost));
    Write(_earnedAmountText, "x" + Texts::Number(item.QuickBuyAmount));
    ShowCoinCount(_showCoinCount);
}

void ItemShopPopup::Hide()
{
    GetObject().SetActive(false);
}

// The caller makes sure that the handler and the current item exist. Exactly enough is enough: 100
// coins pay a cost of 100.
bool ItemShopPopup::CanPay()
{
    if (ProgressionHandler::Instance()->GetNumCoins() >= _currItemInfo->QuickBuyCost)
        return true;
    OpenCoinShop();
    return false;
}

void ItemShopPopup::OpenCoinShop()
{
    if (!_shopDialogPrefab)
        return; // the popup stays, so that the player can close it
    // The animator gets its trigger before Hide switches the object off.
    ShowCoinCount(false);
    Hide();
    // Created once and then reused, so the closing is bound a single time. CloseCoinShop is
    // virtual: a derived popup's own version answers.
    if (!_instantiatedShopDialog)
    {
        _instantiatedShopDialog = Object::Create(*_shopDialogPrefab).Get<ShopDialogController>();
        _instantiatedShopDialog->OnHideDialog.Add(this, &ItemShopPopup::CloseCoinShop);
    }
    _instantiatedShopDialog->TransitionInShop(DarkensCoinShop(), false, {});
}

void ItemShopPopup::CloseCoinShop()
{
    GetObject().SetActive(true);
    ShowCoinCount(_showCoinCount);
}

void ItemShopPopup::CloseAll()
{
    // Goes first, because closing the coin shop may bring the popup back, and the check below then
    // closes that too.
    if (_instantiatedShopDialog)
        _instantiatedShopDialog->CloseDialog(); // leads back here
    if (GetObject().IsActiveSelf())
        OnClose();
}

bool ItemShopPopup::IsOpen() const
{
    return GetObject().IsActiveSelf() || (_instantiatedShopDialog && _instantiatedShopDialog->IsDialogShowing());
}

void ItemShopPopup::ShowCoinCount(bool shown)
{
    // Showing passes the configured _showCoinCount, so a popup set up without the count gets the
    // hiding trigger.
    if (_animator)
        _animator->SetTrigger(shown ? SHOW_COINS_TRIGGER : HIDE_COINS_TRIGGER);
    RefreshCoinCount();
}

void ItemShopPopup::RefreshCoinCount()
{
    if (!_coinCountText)
        return;
    if (ProgressionHandler::Exists())
        Write(_coinCountText, Texts::Number(ProgressionHandler::Instance()->GetNumCoins()));
    else
        Log::Error("Missing Progression Handler. Cannot update coin count in BoosterShopPopup");
}
}
