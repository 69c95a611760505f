#pragma once

#include "engine/world/Template.h"
#include "game/common/config/PromoConfigs.h"
#include "game/common/ui/pages/BasePageController.h"

class Canvas;

namespace Common
{
class CoinsHUDView;

// A small shop for the moment: one pack of coins and two bundles, with a way to everything else. Each is made for one visit.
class PromoShopDialogController : public BasePageController
{
public:
    Action<> OnCloseDialogCallback;
    Action<> OpenMainShopCallback;

    void OpenDialog();
    void CloseDialog();
    void OpenMainShop();

    void OnCreated() override;

private:
    static const bool _isChecked;
    Ref<Canvas> _dialogCanvas;
    Ref<Object> _coinPackSpot;
    Ref<Object> _bundleSpot0;
    Ref<Object> _bundleSpot1;
    PromoShopConfig _defaultConfig;
    std::vector<Asset<Template>> _shopItemPrefabs; // everything that it may sell
    Ref<CoinsHUDView> _storeCoinsView;

    void PlaceProducts();
    void OnPurchaseComplete();

    FIELDS_OF(BasePageController, _dialogCanvas, _coinPackSpot, _bundleSpot0, _bundleSpot1, _defaultConfig,
              _shopItemPrefabs, _storeCoinsView)
    OPERATIONS(CloseDialog, OpenMainShop)
};
}
