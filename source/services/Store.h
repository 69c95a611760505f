#pragma once

#include "StandIn.h"
#include "engine/core/Action.h"
#include "engine/core/Fields.h"

#include <algorithm>
#include <functional>
#include <map>
#include <set>

// What one unit of a product brings.
struct StorePayout
{
    enum class Kind
    {
        Other, // an event's
        Currency,
        Item,
        Resource
    };
    Kind Type = Kind::Currency;
    std::string Subtype;
    double Quantity = 1;
    FIELDS(Type, Subtype, Quantity)

    int GetWholeQuantity() const
    {
        return static_cast<int>(std::clamp(Quantity, 0.0, 1e7));
    } // whatever a catalogue says
};
NAMES(StorePayout::Kind, Other, Currency, Item, Resource)

struct StoreProductDefinition
{
    std::string Id;
    bool IsOneTime = false; // can be bought once in a player's life
    std::vector<StorePayout> Payouts;
    FIELDS(Id, IsOneTime, Payouts)
};

struct StoreProductMetadata
{
    std::string LocalizedTitle;
    std::string LocalizedDescription;
    std::string LocalizedPriceString;
    double LocalizedPrice = 0;
    std::string IsoCurrencyCode;
};

struct StoreProduct
{
    StoreProductDefinition Definition;
    StoreProductMetadata Metadata;
    bool AvailableToPurchase = false;
};

enum class StoreFailureReason
{
    Unknown,
    Cancelled, // by the player
    Declined,  // the payment
    Unavailable,
    AlreadyOwned,
    Offline
};
NAMES(StoreFailureReason, Unknown, Cancelled, Declined, Unavailable, AlreadyOwned, Offline)

struct StoreOrder
{
    enum class State
    {
        Pending,   // paid, and not yet handed out by the game
        Confirmed, // handed out
        Deferred,  // somebody else has to agree
        Failed
    };
    State Is = State::Pending;
    std::vector<StoreProduct> Cart;
    std::string TransactionId; // none when the store took no order
    std::string Request;       // the game's name for the purchase that this answers
    StoreFailureReason FailureReason = StoreFailureReason::Unknown;
    std::string Details; // of the failure

    const StoreProduct* GetProduct() const { return Cart.empty() ? nullptr : &Cart.front(); }
};
NAMES(StoreOrder::State, Pending, Confirmed, Deferred, Failed)

struct StoreConnectionFailure
{
    std::string Message;
    bool IsRetryable = true;
};

struct StoreProductsFailure
{
    std::vector<StoreProductDefinition> Products;
    std::string Reason;
};

// How often a lost connection is tried again.
struct StoreReconnection
{
    double FirstDelay = 0.5;
    double Factor = 2;
    double LongestDelay = 30;
};

// The store in which the player pays with money. A purchase ends in one of three calls: pending, deferred or failed. A
// pending order is paid: the game hands the goods out, keeps them safe, and only then confirms. What was never confirmed
// is reported as pending again, after the next start too; a deferred order follows as pending or failed once it is
// decided. Each call names the request that it answers, and the store keeps that name with the order: another player may be
// here by then, and may have asked for the same.
//
// The stand-in sells what content/tables/store.json lists and keeps its orders in the player's folder. It says, beside what
// every stand-in understands:
//
//     service store refuse 2              the order fails, for reason 2 (Declined)
//     service store answer payment defer  somebody else has to agree ...
//     service store answer approval yes   ... and does, or "no"
//     service store answer network off    the store is out of reach, the rest of the world is not
//     service store answer products fail  it can't say what it sells, or "purchases", what was bought
//     service store answer question on    a person is asked before anything is paid
//
// The setting VELMORA_STORE_BEHAVIOUR says the same from the start: "delay 5; answer payment defer".
class StoreController
{
public:
    static StoreController& Get();

    Action<const std::vector<StoreProduct>&> OnProductsFetched;
    Action<const StoreProductsFailure&> OnProductsFetchFailed;
    Action<const std::vector<StoreOrder>&> OnPurchasesFetched;
    Action<const std::string&> OnPurchasesFetchFailed;
    Action<> OnStoreConnected;
    Action<const StoreConnectionFailure&> OnStoreDisconnected;
    Action<const StoreOrder&> OnPurchasePending;
    Action<const StoreOrder&> OnPurchaseConfirmed;
    Action<const StoreOrder&> OnPurchaseDeferred;
    Action<const StoreOrder&> OnPurchaseFailed;

    static std::string GetName();
    static bool IsReachable();

    void SetReconnection(const StoreReconnection& reconnection) { _reconnection = reconnection; }
    Task<> Connect(); // tries until it succeeds
    bool IsConnected() const { return _isConnected; }
    void FetchProducts(std::vector<StoreProductDefinition> definitions);
    void FetchPurchases();
    void PurchaseProduct(const StoreProduct& product, const std::string& request);
    void ConfirmPurchase(const StoreOrder& order);
    const StoreProduct* GetProductById(const std::string& id) const; // none before it was fetched

    // Who puts the question to the player that comes before a test payment.
    using Asker = std::function<Task<bool>(std::string question)>;
    void SetAsker(Asker asker) { _asker = std::move(asker); }

private:
    StoreReconnection _reconnection;
    std::map<std::string, StoreProduct> _products;
    std::set<std::string> _reported; // orders that the game has heard of since the last connection
    Asker _asker;
    bool _isConnected = false;
    bool _isConnecting = false;
    bool _arePurchasesFetched = false;

    Task<> Pay(StoreProduct product, std::string request);
    void TakeOrder(const StoreProduct& product, const std::string& request);
    Task<> FetchProductsAsync(std::vector<StoreProductDefinition> definitions);
    Task<> FetchPurchasesAsync();
    Task<> ConfirmPurchaseAsync(StoreOrder order);
    void Fail(const StoreProduct& product, const std::string& request, StoreFailureReason reason,
              const std::string& details);
    void Step();
    void ReportOrders();
    StoreOrder MakeOrder(const struct StoredOrder& stored) const;
    friend struct StoreStep;
};

// A line of content/tables/store.json.
struct StoreCatalogueEntry
{
    std::string Id;
    std::string Title;
    std::string Description;
    double Price = 0;
    std::string Currency = "USD";
    bool IsOneTime = false;
    std::vector<StorePayout> Payouts;
    FIELDS(Id, Title, Description, Price, Currency, IsOneTime, Payouts)

    StoreProductDefinition GetDefinition() const { return {Id, IsOneTime, Payouts}; }
};

struct StoreCatalogue
{
    std::vector<StoreCatalogueEntry> Products;
    FIELDS(Products)

    static StoreCatalogue Load();
    std::vector<StoreProductDefinition> GetDefinitions() const;
};
