#pragma once

#include "engine/world/Component.h"

#include <string>
#include <vector>

class ScrollView;

namespace Common
{
class CoinsHUDView;
class IAPShopItem;
class PremiumPassIAPShopItem;

// All that the shop sells, in a long list; it stands on the shop's page and in its dialog. What can be bought only once is
// gone when it was.
class ShopShelves : public Component
{
public:
    void ShowFromTheTop();
    void HideInactivePurchases();
    // With moves, for a lost level, the season's pass brings those too.
    void SetActiveSeasonPassPanel(bool useMovesPanel, const Action<>& addMovesCallback);

    void OnStarted() override;
    void Update() override;

private:
    static const bool _isChecked;
    std::vector<Ref<IAPShopItem>> _shopItems;
    std::vector<Ref<PremiumPassIAPShopItem>> _premiumPassShopItems;
    Ref<CoinsHUDView> _storeCoinsView;
    Ref<ScrollView> _shopContent;
    bool _useMovesPanel = false;

    void OnPurchaseComplete();

    FIELDS(_shopItems, _premiumPassShopItems, _storeCoinsView, _shopContent)
};
}
