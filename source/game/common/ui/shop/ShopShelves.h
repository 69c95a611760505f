#pragma once

#include "engine/world/Component.h"

#include <string>
#include <vector>

class ScrollView;

namespace Common
{
class CoinsHUDView;
class IAPShopItem;

// All that the shop sells, in a long list; it stands on the shop's page and in its dialog. What can be bought only once is
// gone when it was.
class ShopShelves : public Component
{
public:
    void ShowFromTheTop();
    void HideInactivePurchases();

    void OnStarted() override;

private:
    std::vector<Ref<IAPShopItem>> _shopItems;
    Ref<CoinsHUDView> _storeCoinsView;
    Ref<ScrollView> _shopContent;

    void OnPurchaseComplete();

    FIELDS(_shopItems, _storeCoinsView, _shopContent)
};
}
