/*
 * Prepares the shop's shelves each time the dialog is opened, and takes the dialog away after a
 * purchase. TransitionInShop sets up the shelves, the overlay and the analytics before it calls
 * OpenDialog, so the player first sees a finished list. The closing is driven by an event of
 * IAPDialogsController, joined in OnCreated.
 */
#include "ShopDialogController.h"

#include "ShopShelves.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/shop/purchases/IAPManager.h"
#include "game/shop/purchases/IAPPurchaseRewardAnimationManager.h"
#include "game/common/ui/Parts.h"
#include "game/shop/purchases/IAPDialogsController.h"
#include "game/common/ui/pages/MainMenuInputController.h"

REGISTER_COMPONENT(Common::ShopDialogController)

namespace Common
{
void ShopDialogController::OnCreated()
{
    BasePopupDialogController::OnCreated();
    if (IAPDialogsController::Instance)
        IAPDialogsController::Instance->OnPurchaseCompleteDialogClosed().Add(
            this, &ShopDialogController::OnPurchaseCompleteDialogClosed);
}

void ShopDialogController::TransitionInShop(bool showShopBackgroundOverlay, bool useMovesPanel,
                                            const Action<>& addMovesCallback)
{
    IAPManager::AskAgain();
    _shelves->HideInactivePurchases();
    // The shelves keep this choice and apply it in their own Update, so it holds until the next
    // transition.
    _shelves->SetActiveSeasonPassPanel(useMovesPanel, addMovesCallback);
    _shelves->ShowFromTheTop();
    Show(_backgroundOverlay, showShopBackgroundOverlay);
    // Whether the menu's input controller exists tells a visit from the menu from one during a
    // game.
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendFirstIapStoreVisit(MainMenuInputController::Instance ? "main_menu_overlay"
                                                                                             : "game_overlay");
    OpenDialog();
}

void ShopDialogController::OnPurchaseCompleteDialogClosed()
{
    // With no reward manager, or none of its animations running, the dialog closes in the ordinary
    // way.
    const IAPPurchaseRewardAnimationManager* rewards = IAPPurchaseRewardAnimationManager::Instance;
    if (rewards && rewards->IsAnimatingReward())
        HideDialog(); // they give the menu's input back
    else
        CloseDialog();
}
}
