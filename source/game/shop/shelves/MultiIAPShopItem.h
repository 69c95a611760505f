/*
 * Lets callers treat a page of several items as if it were a single shop item. Questions are
 * answered by looking for one item that says yes, while setters, callbacks and analytics go
 * through Tell, which repeats the call on the page's items in list order. The page keeps no copy
 * of what it passes on, so the items hold that state.
 */
#pragma once

#include "IAPShopItem.h"

#include <vector>

namespace Common
{
// A page that sells several things side by side; what it is told goes to each of them.
class MultiIAPShopItem : public IAPShopItemBase
{
public:
    const std::vector<Ref<IAPShopItem>>& ShopItems() const { return _shopItems; }

    // One item sold once is enough to make the whole page count as such, even if the others can be
    // bought again.
    bool GetOneTimePurchase() const override { return AreAnyProductsOneTimePurchase(); }
    void SetOneTimePurchase(bool oneTimePurchase) override { Tell(&IAPShopItem::SetOneTimePurchase, oneTimePurchase); }
    bool IsProductActive() const override { return AreAnyProductsActive(); }
    void SetIAPAnalytics(const std::string& itemType, const std::string& itemName, const std::string& source,
                         const std::string& subsource) override
    {
        Tell(&IAPShopItem::SetIAPAnalytics, itemType, itemName, source, subsource);
    }
    void CopyInternalsFrom(const IAPShopItemBase& other) override; // item by item
    void OverrideOneTimePurchaseCallback(const Action<std::string>& callback) override
    {
        Tell(&IAPShopItem::OverrideOneTimePurchaseCallback, callback);
    }
    void ResetOneTimePurchaseCallback() override { Tell(&IAPShopItem::ResetOneTimePurchaseCallback); }
    void SetPurchaseAttemptCallback(const Action<>& callback) override
    {
        Tell(&IAPShopItem::SetPurchaseAttemptCallback, callback);
    }
    void SetPurchaseSuccessCallback(const Action<>& callback) override
    {
        Tell(&IAPShopItem::SetPurchaseSuccessCallback, callback);
    }
    void SetPurchaseFailedCallback(const Action<>& callback) override
    {
        Tell(&IAPShopItem::SetPurchaseFailedCallback, callback);
    }
    void SetPurchaseDeferredCallback(const Action<>& callback) override
    {
        Tell(&IAPShopItem::SetPurchaseDeferredCallback, callback);
    }
    // This runs once per item, so a page of three makes three calls with the same source.
    void SendViewPromoAnalytic(const std::string& source) const override
    {
        Tell(&IAPShopItem::SendViewPromoAnalytic, source);
    }

private:
    std::vector<Ref<IAPShopItem>> _shopItems;

    bool AreAnyProductsOneTimePurchase() const;
    bool AreAnyProductsActive() const;

    // Takes a pointer to a member of IAPShopItem and calls it on the items with the same
    // arguments. They go by const reference and are not moved from, so the last item gets what the
    // first got. It is const itself, yet may call setters, because it changes the items and not
    // the list.
    template <class Operation, class... Arguments>
    void Tell(Operation operation, const Arguments&... arguments) const
    {
        for (IAPShopItem* item : _shopItems)
            (item->*operation)(arguments...);
    }

    FIELDS_OF(IAPShopItemBase, _shopItems)
};
}
