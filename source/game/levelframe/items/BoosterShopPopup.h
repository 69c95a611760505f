#pragma once

#include "ItemShopPopup.h"
#include "engine/interface/CanvasGroup.h"

namespace Common
{
class BoosterToggle;

// Opened by a booster's toggle when the player has none. The dialog behind it fades out meanwhile.
class BoosterShopPopup : public ItemShopPopup
{
public:
    void OnOpen(int numKey, BoosterToggle* toggle, CanvasGroup* priorDialogCanvasGroup);
    void OnClose() override;
    void OnPurchase() override;
    void CloseCoinShop() override; // the player may come back with the booster: the shop sells bundles

private:
    bool DarkensCoinShop() const override { return false; } // the dialog behind it does

    Ref<BoosterToggle> _boosterToggle;
    Ref<CanvasGroup> _priorDialogCanvasGroup;

    void ShowPriorDialog(bool shown);
    void Choose(); // what was bought

    FIELDS_OF(ItemShopPopup, _boosterToggle, _priorDialogCanvasGroup)
    OPERATIONS_OF(ItemShopPopup, OnClose, OnPurchase)
};
}
