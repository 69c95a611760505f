/*
 * Decides which shop items can be seen. The ordinary items are judged on events: at the start,
 * when the store's HUD is updated, and when the IAP manager becomes ready. The season's passes are
 * judged anew in every Update, by the panel chosen and by whether the product is active. Both
 * lists are filled from the component's fields.
 */
#include "ShopShelves.h"

#include "IAPShopItem.h"

#include "engine/interface/ScrollView.h"
#include "engine/testing/ContentCheck.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/ui/Parts.h"
#include "game/shop/purchases/IAPDialogsController.h"
#include "game/shop/purchases/IAPManager.h"
#include "game/common/ui/hud/CoinsHUDView.h"
#include "game/events/season/PremiumPassIAPShopItem.h"

REGISTER_COMPONENT(Common::ShopShelves)

namespace Common
{
// HideInactivePurchases looks only at _shopItems, so an item sold once that is not in that list
// would stay on sale after it was bought.
const bool ShopShelves::_isChecked = ContentCheck::AddComponent<ShopShelves>(
    [](const ShopShelves& shelves) -> std::string
    {
        for (const IAPShopItem* item : shelves.GetObject().GetAllInChildren<IAPShopItem>(true))
            if (item->GetOneTimePurchase() && std::ranges::find(shelves._shopItems, item) == shelves._shopItems.end())
                return fmt::format("\"{}\" is sold once, and _shopItems lacks it", item->ProductID);
        return "";
    });

void ShopShelves::OnStarted()
{
    OnPurchaseComplete();
    if (IAPDialogsController::Instance)
        IAPDialogsController::Instance->UpdateStoreHUD.Add(this, &ShopShelves::OnPurchaseComplete);
    // The first pass in OnPurchaseComplete may come before the manager is ready, so the items are
    // judged again when it is.
    if (IAPManager::Instance && !IAPManager::Instance->IsInitialized())
        IAPManager::Instance->OnInitialize.Add(this, &ShopShelves::HideInactivePurchases);
}

void ShopShelves::ShowFromTheTop()
{
    _shopContent->SetNormalizedPosition({0, 1});
}

void ShopShelves::SetActiveSeasonPassPanel(bool useMovesPanel, const Action<>& addMovesCallback)
{
    _useMovesPanel = useMovesPanel;
    // Passes without extra moves keep the callback they had.
    for (PremiumPassIAPShopItem* item : _premiumPassShopItems)
        if (item->IsExtraMovesPurchase())
            item->SetPurchaseSuccessCallback(addMovesCallback);
}

// Seasons begin and end while the shop is open.
void ShopShelves::Update()
{
    // Only one kind of pass shows at a time: with the moves panel on, a pass without moves is
    // hidden even if its product is active, and the other way round.
    for (PremiumPassIAPShopItem* item : _premiumPassShopItems)
        Show(item, item->IsExtraMovesPurchase() == _useMovesPanel && item->IsProductActive());
}

void ShopShelves::OnPurchaseComplete()
{
    if (_storeCoinsView)
        _storeCoinsView->SetCoinsText();
    HideInactivePurchases();
}

void ShopShelves::HideInactivePurchases()
{
    // Without any progression the set stays empty, and only IsProductActive decides.
    std::set<std::string> bought;
    if (ProgressionHandler::Exists())
        bought = ProgressionHandler::Instance()->GetOneTimePurchasesHashSet();
    // An id in the set isn't enough to hide an item; it must also be one that is sold once.
    for (IAPShopItem* item : _shopItems)
        Show(item, item->IsProductActive() && !(bought.contains(item->ProductID) && item->GetOneTimePurchase()));
}
}
