#include "Store.h"

#include "Device.h"
#include "ProductName.h"
#include "Settings.h"
#include "StandInMemory.h"
#include "engine/core/Assets.h"
#include "engine/core/Json.h"
#include "engine/core/KnownNames.h"
#include "engine/core/Log.h"
#include "engine/interface/Texts.h"
#include "engine/world/Phases.h"

#include <algorithm>
#include <iterator>
#include <sstream>

struct StoredOrder
{
    std::string TransactionId;
    std::string ProductId;
    StoreOrder::State State = StoreOrder::State::Pending;
    std::string Request;
    FIELDS(TransactionId, ProductId, State, Request)
};

namespace
{
constexpr double PaymentPatience = 120; // seconds; then silence counts as a failure
StandIn storeService("store");

// All orders that were ever paid, and those that wait for somebody's consent.
struct StoreMemory
{
    std::vector<StoredOrder> Orders;
    FIELDS(Orders)
};
StandInMemory<StoreMemory> storeMemory(storeService, "the store");

// The pointer leads into the vector of orders, so it holds only until an order is added or the
// memory is forgotten. Null when there is no such order.
StoredOrder* FindOrder(const std::string& transactionId)
{
    auto& orders = storeMemory.Recall().Orders;
    const auto found = std::ranges::find(orders, transactionId, &StoredOrder::TransactionId);
    return found == orders.end() ? nullptr : &*found;
}

// Deferred and Failed orders don't count: the first is not paid yet, and after the second the
// product may be bought again.
bool IsPaid(const std::string& productId)
{
    using enum StoreOrder::State;
    return std::ranges::any_of(
        storeMemory.Recall().Orders, [&](const StoredOrder& order)
        { return order.ProductId == productId && (order.State == Pending || order.State == Confirmed); });
}

std::vector<std::string> SplitWords(const std::string& text)
{
    std::istringstream stream(text);
    return {std::istream_iterator<std::string>(stream), {}};
}

// Takes the setting apart at the semicolons: "delay 1; answer question on" is told as two
// behaviours. A mistaken one is logged and the others still apply.
void BehaveAsSet()
{
    std::istringstream behaviour(Settings::Get("store", "Behaviour"));
    for (std::string words; std::getline(behaviour, words, ';');)
        try
        {
            StandIn::Tell("store", SplitWords(words));
        }
        catch (const std::invalid_argument& mistake)
        {
            Log::Error("The setting of the store's behaviour is not understood: {}", mistake.what());
        }
}

bool IsTold(const std::string& key, const std::string& value)
{
    return storeService.GetAnswer(key) == value;
}
}

struct StoreStep
{
    static void Run() { StoreController::Get().Step(); }
    // Assigns over the one object instead of making another, so references from Get stay valid.
    static void Reset() { StoreController::Get() = {}; }
};

namespace
{
AT_START(Phases::Add(Phase::Services, &StoreStep::Run));
AT_START(Phases::AddReset(&StoreStep::Reset));
}

StoreController& StoreController::Get()
{
    static StoreController store;
    return store;
}

std::string StoreController::GetName()
{
    return "TestStore";
}

bool StoreController::IsReachable()
{
    return Device::IsOnline() && !IsTold("network", "off");
}

const StoreProduct* StoreController::GetProductById(const std::string& id) const
{
    const auto found = _products.find(id);
    return found == _products.end() ? nullptr : &found->second;
}

Task<> StoreController::Connect()
{
    // A second call while the first still tries would start another loop and announce the
    // connection twice.
    if (_isConnected || _isConnecting)
        co_return;
    _isConnecting = true;
    BehaveAsSet();
    // Tries without end, with growing pauses: a first delay of 1, a factor of 2 and a longest
    // delay of 5 would give 1, 2, 4, 5, 5.
    for (double delay = _reconnection.FirstDelay;;
         delay = std::min(delay * _reconnection.Factor, _reconnection.LongestDelay))
    {
        const Verdict verdict = co_await storeService.Ask();
        // The verdict was settled at the time of asking and knows nothing of the "network" answer,
        // so the network is looked at again.
        if (verdict && IsReachable())
            break;
        const RealSeconds pause{delay};
        co_await pause;
    }
    _isConnecting = false;
    _isConnected = true;
    // Forgotten with each connection, so that orders still Pending are reported again. The flags
    // are set before the handlers run, which therefore find the store connected.
    _reported.clear();
    OnStoreConnected();
}

void StoreController::FetchProducts(std::vector<StoreProductDefinition> definitions)
{
    FetchProductsAsync(std::move(definitions));
}

Task<> StoreController::FetchProductsAsync(std::vector<StoreProductDefinition> definitions)
{
    const Verdict verdict = co_await storeService.Ask();
    if (!verdict || IsTold("products", "fail"))
    {
        OnProductsFetchFailed({definitions, "the store did not answer"});
        co_return;
    }
    const StoreCatalogue catalogue = StoreCatalogue::Load();
    std::vector<StoreProduct> products;
    for (const StoreProductDefinition& definition : definitions)
    {
        const auto entry = std::ranges::find(catalogue.Products, definition.Id, &StoreCatalogueEntry::Id);
        // Unknown ids are left out, so the list that is reported can be shorter than the one asked
        // for.
        if (entry == catalogue.Products.end())
            continue;
        const StoreProductMetadata metadata{entry->Title, entry->Description,
                                            Texts::Price(entry->Price, entry->Currency), entry->Price, entry->Currency};
        products.push_back({definition, metadata, true});
        // Kept for GetProductById, from which MakeOrder fills its cart.
        _products[definition.Id] = products.back();
    }
    OnProductsFetched(products);
}

void StoreController::FetchPurchases()
{
    FetchPurchasesAsync();
}

Task<> StoreController::FetchPurchasesAsync()
{
    const Verdict verdict = co_await storeService.Ask();
    if (!verdict || IsTold("purchases", "fail"))
    {
        OnPurchasesFetchFailed("the store did not answer");
        co_return;
    }
    std::vector<StoreOrder> orders;
    for (const StoredOrder& order : storeMemory.Recall().Orders)
        orders.push_back(MakeOrder(order));
    OnPurchasesFetched(orders);
    // Set after the handlers have the list, so Step doesn't report single orders before it. A lost
    // connection doesn't clear it.
    _arePurchasesFetched = true;
}

StoreOrder StoreController::MakeOrder(const StoredOrder& stored) const
{
    // The cart stays empty when the product was not fetched; whoever reads the order must expect
    // that.
    StoreOrder order{stored.State, {}, stored.TransactionId, stored.Request};
    if (const StoreProduct* product = GetProductById(stored.ProductId))
        order.Cart.push_back(*product);
    return order;
}

// Buying.

void StoreController::PurchaseProduct(const StoreProduct& product, const std::string& request)
{
    Pay(product, request);
}

// Product and request are taken by value, because the caller's own may be gone when the coroutine
// goes on after a wait.
Task<> StoreController::Pay(StoreProduct product, std::string request)
{
    if (_asker && IsTold("question", "on"))
    {
        const Task<bool> question = _asker(fmt::format("Buy for {}?\nThis is a test store:\nno money is taken.",
                                                       product.Metadata.LocalizedPriceString));
        const bool agrees = co_await question;
        if (!agrees)
        {
            Fail(product, request, StoreFailureReason::Cancelled, "the player said no");
            co_return;
        }
    }
    const Verdict verdict = co_await storeService.Ask(PaymentPatience);
    // The order of the cases matters. A refusal keeps its code even if the network went away
    // meanwhile; "refuse 3" gives the StoreFailureReason with the number 3. A failure without
    // network is called Offline, not Unknown. Ownership is looked up after the wait, so of two
    // overlapping purchases of a one-time product the second finds the first one's order.
    if (verdict.How == Verdict::Kind::Refused)
        Fail(product, request, static_cast<StoreFailureReason>(verdict.Code), "the store refused");
    else if (!IsReachable())
        Fail(product, request, StoreFailureReason::Offline, "the connection was lost");
    else if (!verdict)
        Fail(product, request, StoreFailureReason::Unknown, "the store did not answer");
    else if (product.Definition.IsOneTime && IsPaid(product.Definition.Id))
        Fail(product, request, StoreFailureReason::AlreadyOwned, "it can be bought once");
    else
        TakeOrder(product, request);
}

// Who asks again for what still waits for approval doesn't order it twice.
void StoreController::TakeOrder(const StoreProduct& product, const std::string& request)
{
    const std::vector<StoredOrder>& orders = storeMemory.Recall().Orders;
    const auto waiting = std::ranges::find_if(
        orders, [&product](const StoredOrder& order)
        { return order.ProductId == product.Definition.Id && order.State == StoreOrder::State::Deferred; });
    if (waiting != orders.end())
    {
        StoreOrder order = MakeOrder(*waiting);
        // The order keeps its transaction but is reported under the new request; the stored one
        // stays as it was.
        order.Request = request;
        return OnPurchaseDeferred(order);
    }
    const bool isDeferred = IsTold("payment", "defer");
    const StoredOrder order{Device::MakeToken(), product.Definition.Id,
                            isDeferred ? StoreOrder::State::Deferred : StoreOrder::State::Pending, request};
    // The order is stored before anyone hears of it, and taken out again if that fails. Nothing
    // waits in between, so the last one is still this one. A Pending order is not announced here:
    // ReportOrders does it in a later step.
    storeMemory.Recall().Orders.push_back(order);
    if (!storeMemory.Save())
    {
        storeMemory.Recall().Orders.pop_back();
        Fail(product, request, StoreFailureReason::Unknown, "the order can't be kept");
    }
    else if (isDeferred)
        OnPurchaseDeferred(MakeOrder(order));
}

void StoreController::Fail(const StoreProduct& product, const std::string& request, StoreFailureReason reason,
                           const std::string& details)
{
    OnPurchaseFailed({StoreOrder::State::Failed, {product}, "", request, reason, details});
}

void StoreController::ConfirmPurchase(const StoreOrder& order)
{
    ConfirmPurchaseAsync(order);
}

Task<> StoreController::ConfirmPurchaseAsync(StoreOrder order)
{
    const Verdict verdict = co_await storeService.Ask();
    // Looked up after the wait, since orders added meanwhile may have moved the stored ones in
    // memory.
    StoredOrder* stored = FindOrder(order.TransactionId);
    // The order stays Pending, and its id in _reported keeps it quiet until Connect clears that
    // set.
    if (!verdict || !IsReachable() || !stored)
        co_return; // it is reported again after the next connection
    stored->State = order.Is = StoreOrder::State::Confirmed;
    storeMemory.Save();
    OnPurchaseConfirmed(order);
}

// Each frame.

void StoreController::Step()
{
    // Noticed once for each loss, as the flag falls with it. Nothing here connects again by
    // itself: Connect has to be called.
    if (_isConnected && !IsReachable())
    {
        _isConnected = false;
        OnStoreDisconnected({"the network is gone", true});
    }
    if (_isConnected && _arePurchasesFetched)
        ReportOrders();
}

void StoreController::ReportOrders()
{
    const bool isApproved = IsTold("approval", "yes");
    // Collected first and handed out after the loop and the save, so handlers can't disturb the
    // loop and hear of states that were already passed on for storing.
    std::vector<StoreOrder> news;
    bool isChanged = false;
    for (StoredOrder& order : storeMemory.Recall().Orders)
    {
        if (order.State == StoreOrder::State::Deferred && (isApproved || IsTold("approval", "no")))
        {
            // An approved order becomes Pending and is picked up by the next condition in the same
            // pass. A declined one is reported this once, since it is no longer Deferred
            // afterwards.
            order.State = isApproved ? StoreOrder::State::Pending : StoreOrder::State::Failed;
            isChanged = true;
            if (!isApproved)
                news.push_back(MakeOrder(order));
        }
        // insert tells whether the id is new, so a Pending order is reported once for each
        // connection rather than in each frame.
        if (order.State == StoreOrder::State::Pending && _reported.insert(order.TransactionId).second)
            news.push_back(MakeOrder(order));
    }
    if (isChanged)
        storeMemory.Save();
    for (const StoreOrder& order : news)
        (order.Is == StoreOrder::State::Pending ? OnPurchasePending : OnPurchaseFailed)(order);
}

// The catalogue.

StoreCatalogue StoreCatalogue::Load()
{
    StoreCatalogue catalogue;
    if (!Json::Read(Assets::ReadText("tables/store.json").value_or(""), catalogue))
        Log::Error("The store's catalogue can't be read");
    return catalogue;
}

// Goes by the catalogue and not by the fetched products, so a name can be checked before the store
// is connected.
bool AssetSource<StoreProduct>::Exists(const std::string& id)
{
    static KnownNames known(
        []
        {
            std::set<std::string> ids;
            for (const StoreCatalogueEntry& product : StoreCatalogue::Load().Products)
                ids.insert(product.Id);
            return ids;
        });
    return known.Has(id);
}

// Gives the definitions in the form that FetchProducts takes, in the order of the table.
std::vector<StoreProductDefinition> StoreCatalogue::GetDefinitions() const
{
    std::vector<StoreProductDefinition> definitions;
    for (const StoreCatalogueEntry& entry : Products)
        definitions.push_back(entry.GetDefinition());
    return definitions;
}
