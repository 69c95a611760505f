/*
 * Fills a promotional dialog with the wares whose product ids the chosen config names, and ties it
 * to the store. OnCreated places the wares once and then listens: store updates refresh the coin
 * display, and closing the store's purchase dialog closes this one too. Both ways out run their
 * callback before destroying the object.
 */
#include "PromoShopDialogController.h"

#include "IAPShopItem.h"

#include "engine/core/Assets.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/world/Template.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/dialogs/IAPDialogsController.h"
#include "game/common/ui/hud/CoinsHUDView.h"

#include <filesystem>

REGISTER_COMPONENT(Common::PromoShopDialogController)

namespace Common
{
void PromoShopDialogController::OnCreated()
{
    BasePageController::OnCreated();
    if (!_dialogCanvas)
        _dialogCanvas = Get<Canvas>();
    PlaceProducts();
    OnPurchaseComplete();
    // Without a store the wares are still placed, but nothing from there refreshes the coins or
    // closes the dialog.
    IAPDialogsController* store = IAPDialogsController::Instance;
    if (!store)
        return;
    store->UpdateStoreHUD.Add(this, &PromoShopDialogController::OnPurchaseComplete);
    store->OnPurchaseCompleteDialogClosed().Add(this, &PromoShopDialogController::CloseDialog);
}

void PromoShopDialogController::PlaceProducts()
{
    const PromoShopConfig config = PromoShopRemoteConfig::Choose(_defaultConfig);
    const std::pair<std::string, Object*> spots[] = {
        {config.coin_pack_id, _coinPackSpot}, {config.bundle_id_0, _bundleSpot0}, {config.bundle_id_1, _bundleSpot1}};
    std::set<std::string> bought; // and not sold again
    if (ProgressionHandler::Exists())
        bought = ProgressionHandler::Instance()->GetOneTimePurchasesHashSet();
    for (const std::string& file : Assets::List("templates/shop/wares", ".json"))
    {
        // The file name without its extension names the template: gold.json is looked up as
        // shop/wares/gold.
        const Template* ware = Template::Find("shop/wares/" + std::filesystem::path(file).stem().string());
        const IAPShopItem* item = ware ? ware->GetRoot().Get<IAPShopItem>() : nullptr;
        if (!item || bought.contains(item->ProductID))
            continue;
        const std::string& id = item->ProductID;
        // The search stops at the first match, so an id configured for two spots fills only the
        // earlier one; a ware that no spot names is left out.
        const auto spot = std::ranges::find(spots, id, &std::pair<std::string, Object*>::first);
        if (spot != std::end(spots))
            Object::Create(*ware, spot->second);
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
    OnCloseDialogCallback();
    GetObject().Destroy();
}

void PromoShopDialogController::OpenMainShop()
{
    OpenMainShopCallback();
    GetObject().Destroy();
}
}
