#pragma once

#include "AwaitedOrders.h"
#include "PaidOrders.h"

#include "engine/world/Component.h"
#include "game/common/progression/KnowsPlayer.h"
#include "game/common/rewards/EventRewardParameter.h"
#include "services/Store.h"

namespace Common
{
struct ProductGoods;

// The game's way to the store: it buys, and hands out what was paid for.
//
//     const bool isBegun = IAPManager::Instance->PurchaseProduct("coins_pouch", onSuccess, onFailure, onDeferred);
//
// Goods arrive exactly once, whenever the game or the network ends: a paid order is confirmed to the store only after
// its goods are stored together with its transaction, and the store repeats what is not confirmed.
class IAPManager : public Component, public KnowsPlayer
{
public:
    static inline Ref<IAPManager> Instance;

    Action<> OnInitialize; // the products and their prices are known

    void Initialize();
    bool IsInitialized() const { return _isInitialized; }
    // Where wares are shown: a store that could not say what it sells may be well again.
    static void AskAgain();
    // From the request until it succeeds or fails; a purchase that waits for somebody's consent still counts.
    bool HasTransactionInProgress() const { return _hasTransactionInProgress; }
    // The same without the wait for consent, which may take days: the game goes on meanwhile.
    bool IsBuying() const { return _hasTransactionInProgress && !_isDeferred; }

    // False when it can't begin; then none of the three is called. One of them is, otherwise, and after a deferral
    // another one may follow; a buyer whose purchase is overtaken by the next one
    // hears of a deferral as well. The player is told about everything but a product that isn't there.
    bool PurchaseProduct(const std::string& selectedProductID, Action<> onSuccess, Action<> onFailure,
                         Action<> onDeferred);
    const StoreProduct* GetProduct(const std::string& productID) const; // none while the store is unknown
    // The store sells it once, and has: perhaps to another player of this device.
    bool IsSoldOut(const std::string& productID) const { return _soldOnce.contains(productID); }

    static std::string FormatPrice(double inputPrice);
    static std::string GetNoPriceString(); // "$-.--"

    // For the reports on the next purchase.
    void SetIAPAnalytics(const std::string& itemType, const std::string& itemName, const std::string& source,
                         const std::string& subsource);
    std::string GetAnalyticsItemType(const std::string& defaultType) const;
    std::string GetAnalyticsItemName(const std::string& defaultName) const;
    std::string GetAnalyticsSource(const std::string& defaultSource, bool autoDetectStorefrontForDefault) const;
    std::string GetAnalyticsSubsource(const std::string& defaultSubsource) const;
    void ClearIAPAnalytics();

    // Of an event's product, which waits until events are loaded; false when there is nobody to take it.
    virtual bool ProcessEventIAP(const std::string& productID, const StorePayout& payout, bool success);
    // What only this title sells; false when it doesn't know the payout.
    virtual bool ProcessGameSpecificPayout(const StorePayout& payout) = 0;
    // Who gets it, if that isn't the player himself: he may sign out and in before an order is paid.
    virtual std::string GetMember() const { return ""; }

    // Hands out once more what was in a copy of the player's data that another copy has replaced: those of the orders that
    // this one lacks. The player was thanked already, and loyalty points are kept elsewhere. True when there were any.
    bool PayMissing(const std::vector<PaidOrder>& orders);
    // Once goods have arrived: whoever shows or needs them looks again.
    static void TellGame(const std::string& productID);

    void ProcessCoinPurchase(const std::string& product, int amount);
    void ProcessLivesPurchase(const std::string& product, int amount);
    void ProcessInfiniteLivesPurchase(int minutes);
    void ProcessPowerupPurchase(int powerupNum, int amount);
    void ProcessPowerupsPurchase(int numPowerupsInLibrary, int amount); // the number of powerups plus one
    void ProcessInfinitePowerupPurchase(int powerupNum, int minutes);
    void ProcessInfinitePowerupsPurchase(int numPowerupsInLibrary, int minutes);
    void ProcessBoosterPurchase(int boosterNum, int amount);
    void ProcessBoostersPurchase(int numBoostersInLibrary, int amount);
    void ProcessInfiniteBoosterPurchase(int boosterNum, int minutes);
    void ProcessInfiniteBoostersPurchase(int numBoostersInLibrary, int minutes);

    void OnPlayerChanged() override;
    void Join(const Preferences::Entries& other) override;
    void OnCreated() override;
    void OnDestroyed() override;

protected:
    AwaitedOrder _order; // the one that is handed out now

private:
    StoreController* _storeController = nullptr;
    bool _isInitialized = false;
    bool _knowsProducts = false;
    bool _isAsking = false;          // for the products, and then for the purchases
    std::string _purchasedProductID; // whose outcome the three wait for
    std::string _request;            // by which it was asked for
    std::map<std::string, std::string> _requestsByProduct;
    Action<> _onPurchaseSuccess;
    Action<> _onPurchaseFailure;
    Action<> _onPurchaseDeferred;
    bool _hasTransactionInProgress = false;
    bool _isDeferred = false; // the transaction in progress
    std::set<std::string> _transactionsInWork;
    std::set<std::string> _soldOnce;
    bool _isPayingMissing = false;

    std::string _analyticsItemType;
    std::string _analyticsItemName;
    std::string _analyticsSource;
    std::string _analyticsSubsource;

    Task<> InitializePurchasing();
    void Subscribe();
    void OnStoreConnected();
    void FetchLists();
    void OnProductsFetched(const std::vector<StoreProduct>& products);
    void OnProductsFetchFailed(const StoreProductsFailure& failure);
    void OnPurchasesFetched(const std::vector<StoreOrder>& orders);
    void OnPurchasesFetchFailed(const std::string& message);
    void OnStoreDisconnected(const StoreConnectionFailure& failure);

    void OnPurchasePending(const StoreOrder& order);
    void ReportSuccess(const StoreOrder& order);
    void OnPurchaseConfirmed(const StoreOrder& order);
    void OnPurchaseDeferred(const StoreOrder& order);
    void OnPurchaseFailed(const StoreOrder& order);
    void EndTransaction(const StoreProduct* product, Action<>& outcome);

    void NoteSale(const StoreOrder& order);
    void Await(const StoreOrder& order);
    Task<> WaitForBuyer(StoreOrder order);
    Task<> ProcessPayouts(StoreOrder order);
    Task<> WaitForOthers(std::string transactionId, bool needsEvents);
    bool PayOut(const StoreOrder& order, bool needsEvents);
    void HandOut(const StoreProductDefinition& product, const std::string& transactionId);
    void Confirm(const StoreOrder& order);
    void ProcessPayout(const std::string& productID, const StorePayout& payout);
    void ProcessGoods(const std::string& productID, const ProductGoods& goods, int quantity);
    void ProcessItems(const ProductGoods& goods, int quantity);
    void ShowLater(const EventRewardParameter& reward) const;

    enum class Speaks
    {
        Plainly,
        OfError
    };
    void Write(const std::string& text, Speaks how = Speaks::Plainly) const;

    WATCH(_isInitialized, _hasTransactionInProgress)
};
}
