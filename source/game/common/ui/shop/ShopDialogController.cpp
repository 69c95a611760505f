/*
 * Sets up the coin shop before showing it: the callback and the overlay are in place when
 * OpenDialog runs.
 */
#include "ShopDialogController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Button.h"
#include "game/common/ui/Parts.h"

REGISTER_COMPONENT(Common::ShopDialogController)

namespace Common
{
void ShopDialogController::TransitionInShop(bool showShopBackgroundOverlay, bool, const Action<>& addMovesCallback)
{
    _addMovesCallback = addMovesCallback;
    Show(_backgroundOverlay, showShopBackgroundOverlay);
    OpenDialog();
}
}
