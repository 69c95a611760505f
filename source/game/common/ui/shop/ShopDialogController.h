#pragma once

#include "game/common/ui/dialogs/BasePopupDialogController.h"

namespace Common
{
// The coin shop, over the menu or a level.
class ShopDialogController : public BasePopupDialogController
{
public:
    // Without the overlay what is behind stays in sight.
    void TransitionInShop(bool showShopBackgroundOverlay, bool useMovesPanel, const Action<>& addMovesCallback);

private:
    Ref<Object> _backgroundOverlay;
    Action<> _addMovesCallback; // for purchases that bring moves

    FIELDS_OF(BasePopupDialogController, _backgroundOverlay)
};
}
