/*
 * Holds what offers share: their analytics names, the callbacks that report a purchase, and
 * whether they are on sale. Derived items call the callbacks; this class only stores and copies
 * them.
 */
#include "IAPShopItemBase.h"

#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/progression/ProgressionHandler.h"

namespace Common
{
void IAPShopItemBase::SetIAPAnalytics(const std::string& itemType, const std::string& itemName, const std::string&,
                                      const std::string& subsource)
{
    if (!itemType.empty())
        _analyticsItemType = itemType;
    if (!itemName.empty())
        _analyticsItemName = itemName;
    if (!subsource.empty())
        _analyticsSubsource = subsource;
}

void IAPShopItemBase::CopyInternalsFrom(const IAPShopItemBase& other)
{
    SetPurchaseAttemptCallback(other._purchaseAttemptCallback);
    SetPurchaseSuccessCallback(other._purchaseSuccessCallback);
    SetPurchaseFailedCallback(other._purchaseFailedCallback);
    SetPurchaseDeferredCallback(other._purchaseDeferredCallback);
    // Copies the answer, not the flag: a product that is sold out for the original makes the copy
    // inactive by itself.
    SetProductActive(other.IsProductActive());
}

void IAPShopItemBase::OverrideOneTimePurchaseCallback(const Action<std::string>& callback)
{
    // Replaces the player's record rather than joining it, until ResetOneTimePurchaseCallback.
    _oneTimePurchaseCallback = callback;
}

void IAPShopItemBase::ResetOneTimePurchaseCallback()
{
    // Cleared first, so that repeated resets don't note a purchase twice. Without a
    // ProgressionHandler nobody is told.
    _oneTimePurchaseCallback.Clear();
    if (ProgressionHandler::Exists())
        _oneTimePurchaseCallback.Add(ProgressionHandler::Instance(), &ProgressionHandler::AddOneTimePurchase);
}

void IAPShopItemBase::SendViewPromoAnalytic(const std::string& source) const
{
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendPromoEventSeen(ProductID, source, false, "");
}
}
