/*
 * Builds a small shop from a configuration of three product ids and closes it again. On creation
 * the ids are matched with the templates in _shopItemPrefabs, and those that match are made at
 * their spots. The dialog then listens to the store, which refreshes the coins and closes the
 * dialog after a purchase. Both ways out call their callback first and then destroy the object.
 */
#include "PromoShopDialogController.h"

#include "IAPShopItem.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/testing/ContentCheck.h"
#include "game/shop/purchases/IAPDialogsController.h"
#include "game/common/ui/hud/CoinsHUDView.h"

REGISTER_COMPONENT(Common::PromoShopDialogController)

namespace Common
{
namespace
{
// Reads the id from the template itself, before anything is made of it. The template's root must
// carry an IAPShopItem.
const std::string& GetProductID(const Asset<Template>& ware)
{
    return ware->GetRoot().Get<IAPShopItem>()->ProductID;
}
}

const bool PromoShopDialogController::_isChecked = ContentCheck::AddComponent<PromoShopDialogController>(
    [](const PromoShopDialogController& shop) -> std::string
    {
        const PromoShopConfig& config = shop._defaultConfig;
        // Only the default configuration is tested here; the one that PlaceProducts chooses may
        // name other ids.
        for (const std::string& id : {config.coin_pack_id, config.bundle_id_0, config.bundle_id_1})
            if (std::ranges::find(shop._shopItemPrefabs, id, &GetProductID) == shop._shopItemPrefabs.end())
                return fmt::format("no ware in _shopItemPrefabs sells \"{}\"", id);
        return "";
    });

void PromoShopDialogController::OnCreated()
{
    BasePageController::OnCreated();
    if (!_dialogCanvas)
        _dialogCanvas = Get<Canvas>();
    PlaceProducts();
    OnPurchaseComplete();
    IAPDialogsController* store = IAPDialogsController::Instance;
    if (!store)
        return;
    // Without a store the products are still placed and the coins shown, but neither of these two
    // events reaches the dialog.
    store->UpdateStoreHUD.Add(this, &PromoShopDialogController::OnPurchaseComplete);
    store->OnPurchaseCompleteDialogClosed().Add(this, &PromoShopDialogController::CloseDialog);
}

void PromoShopDialogController::PlaceProducts()
{
    const PromoShopConfig config = PromoShopRemoteConfig::Choose(_defaultConfig);
    const std::pair<std::string, Object*> spots[] = {
        {config.coin_pack_id, _coinPackSpot}, {config.bundle_id_0, _bundleSpot0}, {config.bundle_id_1, _bundleSpot1}};
    for (const Asset<Template>& product : _shopItemPrefabs)
    {
        const std::string& id = GetProductID(product);
        // A product that no spot asks for is passed over, and a spot whose id no product has stays
        // empty. If two spots name the same id, the first one gets the product.
        const auto spot = std::ranges::find(spots, id, &std::pair<std::string, Object*>::first);
        if (spot != std::end(spots))
            Object::Create(*product, spot->second);
    }
}

void PromoShopDialogController::OnPurchaseComplete()
{
    if (_storeCoinsView)
        _storeCoinsView->SetCoinsText();
}

void PromoShopDialogController::OpenDialog()
{
    _dialogCanvas->SetEnabled(true);
}

void PromoShopDialogController::CloseDialog()
{
    // The callback comes before Destroy, so it runs while the dialog is still there.
    OnCloseDialogCallback();
    GetObject().Destroy();
}

void PromoShopDialogController::OpenMainShop()
{
    OpenMainShopCallback();
    GetObject().Destroy();
}
}
