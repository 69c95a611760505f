#pragma once

#include "engine/world/Template.h"
#include "game/common/ui/pages/BasePageController.h"

namespace Common
{
class PromoShopDialogController;
class ShopDialogController;

// The page that the game is played from.
class HomePageController : public BasePageController
{
public:
    void OpenShop();
    void OpenPromoShop(); // made anew for each visit

private:
    Asset<Template> _shopDialogPrefab;
    Asset<Template> _promoShopPrefab;
    Ref<ShopDialogController> _instantiatedShopDialog;
    Ref<PromoShopDialogController> _instantiatedPromoShopDialog;

    FIELDS_OF(BasePageController, _shopDialogPrefab, _promoShopPrefab)
    OPERATIONS(OpenShop, OpenPromoShop)
};
}
