/*
 * Opens the two shops from the home page, creating each dialog when it is first needed and reusing
 * it for as long as its reference holds.
 */
#include "HomePageController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "game/shop/shelves/PromoShopDialogController.h"
#include "game/shop/shelves/ShopDialogController.h"

REGISTER_COMPONENT(Common::HomePageController)

namespace Common
{
void HomePageController::OpenShop()
{
    if (!_instantiatedShopDialog)
        _instantiatedShopDialog = Object::Create(*_shopDialogPrefab).Get<ShopDialogController>();
    _instantiatedShopDialog->TransitionInShop(true, false, {});
}

void HomePageController::OpenPromoShop()
{
    if (!_instantiatedPromoShopDialog)
    {
        _instantiatedPromoShopDialog = Object::Create(*_promoShopPrefab).Get<PromoShopDialogController>();
        // Added only on creation, so reopening the same dialog does not register OpenShop twice.
        _instantiatedPromoShopDialog->OpenMainShopCallback.Add(this, &HomePageController::OpenShop);
    }
    _instantiatedPromoShopDialog->OpenDialog();
}
}
