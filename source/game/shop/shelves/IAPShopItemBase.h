#pragma once

#include "engine/interface/Rectangle.h"
#include "engine/world/Component.h"
#include "services/ProductName.h"

#include <string>

namespace Common
{
// An offer: one thing to buy, or a page with several. Whoever places it hears how a purchase goes.
class IAPShopItemBase : public Component
{
public:
    ProductName ProductID;

    Rectangle* Rect() const { return GetObject().GetRectangle(); }
    virtual bool GetOneTimePurchase() const = 0;
    virtual void SetOneTimePurchase(bool oneTimePurchase) = 0;
    virtual bool IsProductActive() const { return _isProductActive; } // one that isn't is not shown
    void SetProductActive(bool active) { _isProductActive = active; }

    // For analytics; an empty text keeps what content says.
    virtual void SetIAPAnalytics(const std::string& itemType, const std::string& itemName, const std::string& source,
                                 const std::string& subsource);
    virtual void CopyInternalsFrom(const IAPShopItemBase& other); // who hears, and whether it is on sale
    // Who notes that a one-time offer was bought; the player's record, until another takes over.
    virtual void OverrideOneTimePurchaseCallback(const Action<std::string>& callback);
    virtual void ResetOneTimePurchaseCallback();
    virtual void SetPurchaseAttemptCallback(const Action<>& callback) { _purchaseAttemptCallback = callback; }
    virtual void SetPurchaseSuccessCallback(const Action<>& callback) { _purchaseSuccessCallback = callback; }
    virtual void SetPurchaseFailedCallback(const Action<>& callback) { _purchaseFailedCallback = callback; }
    virtual void SetPurchaseDeferredCallback(const Action<>& callback) { _purchaseDeferredCallback = callback; }
    virtual void SendViewPromoAnalytic(const std::string& source) const;

    void OnCreated() override { ResetOneTimePurchaseCallback(); }

protected:
    std::string _analyticsItemType;
    std::string _analyticsItemName;
    std::string _analyticsSubsource;
    Action<std::string> _oneTimePurchaseCallback;
    Action<> _purchaseAttemptCallback;
    Action<> _purchaseSuccessCallback;
    Action<> _purchaseFailedCallback;
    Action<> _purchaseDeferredCallback;

private:
    bool _isProductActive = true;

protected:
    FIELDS(ProductID, _analyticsItemType, _analyticsItemName, _analyticsSubsource, _isProductActive)
};
}
