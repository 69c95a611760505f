#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

namespace Common
{
class ShopShelves;

// The shop, over the menu or a level. It closes with the news that a purchase is complete.
class ShopDialogController : public BasePopupDialogController
{
public:
    // Without the overlay what is behind stays in sight.
    void TransitionInShop(bool showShopBackgroundOverlay, bool useMovesPanel, const Action<>& addMovesCallback);

    void OnCreated() override;

private:
    Ref<Object> _backgroundOverlay;
    Ref<ShopShelves> _shelves;

    void OnPurchaseCompleteDialogClosed();

    FIELDS_OF(BasePopupDialogController, _backgroundOverlay, _shelves)
};
}
