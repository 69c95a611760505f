/*
 * Whenever the page gets the focus, calls AskAgain on the IAP manager and reports a store visit
 * from the main menu.
 */
#include "ShopPageController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/shop/purchases/IAPManager.h"

REGISTER_COMPONENT(Common::ShopPageController)

namespace Common
{
void ShopPageController::OnPageFocus()
{
    IAPManager::AskAgain();
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendFirstIapStoreVisit("main_menu");
}
}
