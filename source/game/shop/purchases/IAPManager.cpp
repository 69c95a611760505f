#include "IAPManager.h"

#include "PaidTransactions.h"
#include "engine/core/Guard.h"
#include "engine/interface/Texts.h"
#include "game/common/ads/PravixAdsBase.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/debug/DebugLogger.h"
#include "game/common/singletons/BecomeInstance.h"
#include "IAPDialogsController.h"
#include "game/events/BaseEventOrganizer.h"
#include "game/events/manager/EventManager.h"

#include <algorithm>

namespace Common
{
namespace
{
using Page = IAPDialogsController::IAPPageType;

void QueueDialog(Page page)
{
    if (IAPDialogsController::Instance)
        IAPDialogsController::Instance->QueueDialog(page);
}

// What the player sees in the event that sells it.
std::vector<EventRewardParameter> GetOfferedGoods(const StoreProductDefinition& product)
{
    for (const StorePayout& payout : product.Payouts)
        if (payout.Type == StorePayout::Kind::Other && EventManager::Instance)
            if (const BaseEventOrganizer* event = EventManager::Instance->GetEventOrganizerByIapID(payout.Subtype))
                return event->GetGoods(product.Id);
    return {};
}

// As the pass of a season: whoever taps again while the store is slow wants no second one.
bool IsSoldOnce(const StoreProductDefinition& product)
{
    return product.IsOneTime || std::ranges::any_of(product.Payouts, [](const StorePayout& payout)
                                                    { return payout.Type == StorePayout::Kind::Other; });
}

const char* Word(bool value)
{
    return value ? "True" : "False";
}
}

void IAPManager::OnCreated()
{
    BecomeInstance(Instance, *this);
}

void IAPManager::OnDestroyed()
{
    if (Instance == this)
        Instance = nullptr;
    OnInitialize.Clear();
    _onPurchaseSuccess.Clear();
    _onPurchaseFailure.Clear();
    _onPurchaseDeferred.Clear();
}

void IAPManager::Write(const std::string& text, Speaks how) const
{
    if (DebugLogger::Instance)
        DebugLogger::Instance->UpdateDebugText(
            DebugLogger::DebugLogType::IAP,
            how == Speaks::OfError ? DebugLogger::LogLevel::ERROR : DebugLogger::LogLevel::LOG, GetObject().Name, text);
}

// Getting to know the store.

void IAPManager::Initialize()
{
    if (!_storeController)
        InitializePurchasing();
}

Task<> IAPManager::InitializePurchasing()
{
    Write("Initializing Store Controller");
    _storeController = &StoreController::Get();
    Subscribe();
    _storeController->SetReconnection({});
    return _storeController->Connect();
}

void IAPManager::Subscribe()
{
    StoreController& store = *_storeController;
    store.OnProductsFetched.Add(this, &IAPManager::OnProductsFetched);
    store.OnProductsFetchFailed.Add(this, &IAPManager::OnProductsFetchFailed);
    store.OnPurchasesFetched.Add(this, &IAPManager::OnPurchasesFetched);
    store.OnPurchasesFetchFailed.Add(this, &IAPManager::OnPurchasesFetchFailed);
    store.OnStoreConnected.Add(this, &IAPManager::OnStoreConnected);
    store.OnStoreDisconnected.Add(this, &IAPManager::OnStoreDisconnected);
    store.OnPurchasePending.Add(this, &IAPManager::OnPurchasePending);
    store.OnPurchaseConfirmed.Add(this, &IAPManager::OnPurchaseConfirmed);
    store.OnPurchaseDeferred.Add(this, &IAPManager::OnPurchaseDeferred);
    store.OnPurchaseFailed.Add(this, &IAPManager::OnPurchaseFailed);
}

void IAPManager::OnStoreConnected()
{
    Write("Connected to store");
    if (!_isInitialized)
        FetchLists();
}

void IAPManager::AskAgain()
{
    if (Instance && Instance->_storeController && StoreController::IsReachable() && !Instance->_isInitialized)
        Instance->FetchLists();
}

void IAPManager::FetchLists()
{
    if (!_storeController->IsConnected() || std::exchange(_isAsking, true))
        return;
    Write("Loading Catalog");
    std::vector<StoreProductDefinition> definitions = StoreCatalogue::Load().GetDefinitions();
    Write("Fetching Products");
    _storeController->FetchProducts(std::move(definitions));
}

void IAPManager::OnProductsFetched(const std::vector<StoreProduct>& products)
{
    const auto unnamed =
        std::ranges::count_if(products, [](const StoreProduct& product) { return product.Definition.Id.empty(); });
    _knowsProducts = !products.empty();
    if (!_knowsProducts)
        Write("No Products fetched", Speaks::OfError);
    else
        Write(fmt::format("Fetched Products: {}|0|{}", std::ssize(products) - unnamed, unnamed));
    _storeController->FetchPurchases();
}

void IAPManager::OnProductsFetchFailed(const StoreProductsFailure& failure)
{
    _isAsking = false;
    std::string text = "Products fetch failed: " + failure.Reason + "\nProducts:\n";
    for (const StoreProductDefinition& product : failure.Products)
        text += product.Id + "\n";
    Write(text, Speaks::OfError);
}

void IAPManager::OnPurchasesFetched(const std::vector<StoreOrder>& orders)
{
    Write("Fetched Purchases");
    _isAsking = false;
    PaidTransactions::Keep(orders);
    if (!_knowsProducts)
        return; // nor what was ordered
    for (const StoreOrder& order : orders)
    {
        NoteSale(order);
        if (order.Is == StoreOrder::State::Deferred || order.Is == StoreOrder::State::Pending)
            Await(order); // the game may have ended before it heard of it
    }
    AwaitedOrders::Keep(orders);
    if (std::exchange(_isInitialized, true))
        return;
    OnInitialize();
    Write("Initialized IAP on Android");
}

void IAPManager::NoteSale(const StoreOrder& order)
{
    const StoreProduct* product = order.GetProduct();
    const bool isPaid = order.Is == StoreOrder::State::Pending || order.Is == StoreOrder::State::Confirmed;
    if (isPaid && product && product->Definition.IsOneTime)
        _soldOnce.insert(product->Definition.Id);
}

void IAPManager::OnPurchasesFetchFailed(const std::string& message)
{
    _isAsking = false;
    Write("Purchases fetch failed: " + message, Speaks::OfError);
}

void IAPManager::OnStoreDisconnected(const StoreConnectionFailure& failure)
{
    Write("Store disconnected: " + failure.Message, Speaks::OfError);
    if (failure.IsRetryable)
        _storeController->Connect();
}

// Buying.

bool IAPManager::PurchaseProduct(const std::string& selectedProductID, Action<> onSuccess, Action<> onFailure,
                                 Action<> onDeferred)
{
    // What he buys while nobody knows whether his account is deleted might be gone with it.
    const Common::IAuthenticationService* accounts = Common::CloudServiceHandler::GetAccounts();
    if (!StoreController::IsReachable() || (accounts && accounts->IsDeletionUnclear()))
    {
        QueueDialog(Page::NoInternet);
        Write("No internet");
        return false;
    }
    if (!_isInitialized)
    {
        AskAgain();
        QueueDialog(Page::NotInitialized);
        Write("Purchase failed, purchasing not initialized", Speaks::OfError);
        return false;
    }
    const StoreProduct* product = GetProduct(selectedProductID);
    if (!product || !product->AvailableToPurchase)
    {
        Write(fmt::format("Purchase failed, product not available: {}|{}|{}", selectedProductID, Word(!product),
                          Word(product && product->AvailableToPurchase)),
              Speaks::OfError);
        return false;
    }
    const Action<> earlierBuyer = std::exchange(_onPurchaseDeferred, {});
    _purchasedProductID = selectedProductID;
    _onPurchaseSuccess = std::move(onSuccess);
    _onPurchaseFailure = std::move(onFailure);
    _onPurchaseDeferred = std::move(onDeferred);
    QueueDialog(Page::Connecting);
    _hasTransactionInProgress = true;
    _isDeferred = false;
    earlierBuyer(); // hears no more of its purchase, which goes on
    std::string& lastRequest = _requestsByProduct[selectedProductID];
    if (IsSoldOnce(product->Definition) && AwaitedOrders::HasAsked(lastRequest))
    {
        _request = lastRequest;
        return true;
    }
    _request = lastRequest = AwaitedOrders::Ask(selectedProductID, GetMember(), GetOfferedGoods(product->Definition));
    Preferences::Save(); // whenever the game ends, it knows whose the order is
    _storeController->PurchaseProduct(*product, _request);
    Write("Purchasing IAP product: <color=orange>" + selectedProductID + "</color>");
    return true;
}

const StoreProduct* IAPManager::GetProduct(const std::string& productID) const
{
    return _storeController && !productID.empty() ? _storeController->GetProductById(productID) : nullptr;
}

std::string IAPManager::FormatPrice(double inputPrice)
{
    return Texts::Price(inputPrice, "USD");
}

std::string IAPManager::GetNoPriceString()
{
    std::string price = FormatPrice(0);
    std::ranges::replace(price, '0', '-');
    return price;
}

// What the store says. It may speak of a purchase that nobody waits for any more: one of an earlier start, or one that
// was agreed to late. Its goods arrive all the same, and the purchase of the moment goes on.

void IAPManager::EndTransaction(const StoreProduct* product, Action<>& outcome)
{
    if (product && product->Definition.Id != _purchasedProductID)
        return;
    const Action<> call = std::move(outcome);
    _purchasedProductID.clear();
    _onPurchaseSuccess.Clear();
    _onPurchaseFailure.Clear();
    _onPurchaseDeferred.Clear();
    _hasTransactionInProgress = false;
    call();
}

// A purchase under way goes on for the player who has left. Nobody here waits for its outcome.
void IAPManager::OnPlayerChanged()
{
    if (_hasTransactionInProgress && !AwaitedOrders::HasAsked(_request))
        EndTransaction(nullptr, _onPurchaseDeferred);
}

void IAPManager::OnPurchasePending(const StoreOrder& order)
{
    NoteSale(order);
    const StoreProduct* product = order.GetProduct();
    if (!product)
    {
        Write("Could not find product in OnPurchasePending", Speaks::OfError);
        if (_hasTransactionInProgress)
            QueueDialog(Page::Failed);
        EndTransaction(nullptr, _onPurchaseFailure);
        return;
    }
    if (PaidTransactions::Has(order.TransactionId) || PaidOrders::Has(order.TransactionId))
        return Confirm(order); // the game ended before it could, here or on another device
    if (!_transactionsInWork.insert(order.TransactionId).second)
        return;
    Await(order);
    if (AwaitedOrders::IsOfAnother(order.TransactionId))
    {
        WaitForBuyer(order);
        return;
    }

    // Whatever goes wrong in a report or with the buyer's own step, the goods are handed out.
    Guard([&] { ReportSuccess(order); }, [] { return "The report of a purchase"; });
    PravixAdsBase::DisableInterstitialsBecauseIAP();
    ClearIAPAnalytics();
    Write("<color=green>Process purchase complete</color>");
    QueueDialog(Page::Success);
    Guard([&] { EndTransaction(product, _onPurchaseSuccess); }, [] { return "What follows a purchase"; });
    ProcessPayouts(order);
}

void IAPManager::ReportSuccess(const StoreOrder& order)
{
    const StoreProduct& product = *order.GetProduct();
    if (AnalyticsManager::Instance)
        AnalyticsManager::Instance->SendMoneyPurchaseSuccess("User", product.Definition.Id, 1,
                                                             static_cast<float>(product.Metadata.LocalizedPrice),
                                                             product.Metadata.IsoCurrencyCode, order.TransactionId);
}

void IAPManager::OnPurchaseDeferred(const StoreOrder& order)
{
    const StoreProduct* product = order.GetProduct();
    const std::string productID = product ? product->Definition.Id : "";
    Await(order);
    const bool isAskedAgain = AwaitedOrders::HasAsked(order.Request); // the store doesn't take the same order twice
    AwaitedOrders::TakeBack(order.Request);
    Write("Deferred Purchase on: Android\nProduct: " + productID);
    if (AwaitedOrders::IsOfAnother(order.TransactionId))
    {
        if (!isAskedAgain)
            return;
        QueueDialog(Page::AwaitedByAnother);
        return EndTransaction(product, _onPurchaseDeferred);
    }
    QueueDialog(Page::Deferred);
    if (productID.empty() || productID != _purchasedProductID)
        return;
    _isDeferred = true;
    std::exchange(_onPurchaseDeferred, {})();
}

void IAPManager::OnPurchaseFailed(const StoreOrder& order)
{
    const StoreProduct* product = order.GetProduct();
    const bool wasTaken = !order.TransactionId.empty();
    const bool isOwn = wasTaken ? !AwaitedOrders::IsOfAnother(order.TransactionId)
                                : !product || AwaitedOrders::HasAsked(order.Request);
    if (!wasTaken)
        AwaitedOrders::TakeBack(order.Request);
    if (!isOwn)
        return; // who plays now has asked for nothing
    ClearIAPAnalytics();
    QueueDialog(Page::Failed);
    EndTransaction(product, _onPurchaseFailure);
    if (!product)
        return Write("Could not find product in OnPurchaseFailed", Speaks::OfError);
    const std::vector<StorePayout>& payouts = product->Definition.Payouts;
    if (!payouts.empty() && payouts.front().Type == StorePayout::Kind::Other)
        ProcessEventIAP(product->Definition.Id, payouts.front(), false);
    Write(fmt::format("Purchase failed, product: {}\nReason: {}\nDetails: {}", product->Definition.Id,
                      NameOf(order.FailureReason), order.Details),
          Speaks::OfError);
}

void IAPManager::OnPurchaseConfirmed(const StoreOrder& order)
{
    const StoreProduct* product = order.GetProduct();
    if (!product)
        Write("Could not find product in OnPurchaseConfirmed", Speaks::OfError);
    const std::string id = product ? ", product: " + product->Definition.Id : "";
    if (order.Is == StoreOrder::State::Confirmed)
    {
        PaidTransactions::Remove(order.TransactionId);
        Write("Order Confirmed" + id);
    }
    else if (order.Is == StoreOrder::State::Failed)
        Write("Order Failed" + (product ? id + "|" + NameOf(order.FailureReason) + "|" + order.Details : ""),
              Speaks::OfError);
    else
        Write("Unable to confirm purchase result", Speaks::OfError);
}

bool IAPManager::ProcessEventIAP(const std::string& productID, const StorePayout& payout, bool success)
{
    if (!EventManager::Instance)
        return false;
    EventManager::Instance->SaveIAPResults(payout.Subtype, success, productID,
                                           success ? _order.Goods : std::vector<EventRewardParameter>());
    return true;
}

// For the reports.

void IAPManager::SetIAPAnalytics(const std::string& itemType, const std::string& itemName, const std::string& source,
                                 const std::string& subsource)
{
    _analyticsItemType = itemType;
    _analyticsItemName = itemName;
    _analyticsSource = source;
    _analyticsSubsource = subsource;
}

std::string IAPManager::GetAnalyticsItemType(const std::string& defaultType) const
{
    return _analyticsItemType.empty() ? defaultType : _analyticsItemType;
}

std::string IAPManager::GetAnalyticsItemName(const std::string& defaultName) const
{
    return _analyticsItemName.empty() ? defaultName : _analyticsItemName;
}

std::string IAPManager::GetAnalyticsSource(const std::string& defaultSource, bool autoDetectStorefrontForDefault) const
{
    if (!_analyticsSource.empty())
        return _analyticsSource;
    if (!autoDetectStorefrontForDefault)
        return defaultSource;
    std::string store = StoreController::GetName();
    store.front() = static_cast<char>(std::tolower(static_cast<unsigned char>(store.front())));
    return store;
}

std::string IAPManager::GetAnalyticsSubsource(const std::string& defaultSubsource) const
{
    return _analyticsSubsource.empty() ? defaultSubsource : _analyticsSubsource;
}

void IAPManager::ClearIAPAnalytics()
{
    SetIAPAnalytics("", "", "", "");
}
}
