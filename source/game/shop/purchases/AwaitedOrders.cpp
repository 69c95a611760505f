#include "AwaitedOrders.h"

#include "engine/core/Json.h"
#include "game/backend/KeptCopy.h"
#include "services/Device.h"

#include <algorithm>

namespace Common
{
namespace
{
using Orders = std::vector<AwaitedOrder>;

const std::string AWAITED_ORDERS = "AWAITED_ORDERS";

Orders Read(const std::string& text)
{
    Orders orders;
    Json::Read(text, orders);
    return orders;
}

Orders Load()
{
    return Read(Preferences::GetText(AWAITED_ORDERS));
}

void Store(const Orders& orders)
{
    Preferences::SetText(AWAITED_ORDERS, Json::Write(orders));
}

bool Has(const Orders& orders, const std::string& transactionId)
{
    return std::ranges::find(orders, transactionId, &AwaitedOrder::TransactionId) != orders.end();
}

auto FindAsked(Orders& orders, const std::string& request)
{
    return std::ranges::find_if(orders, [&request](const AwaitedOrder& order)
                                { return order.TransactionId.empty() && order.Request == request; });
}

// Changes the list of the player who has asked the store for it.
template <typename Change>
bool ChangeAsked(const std::string& request, const Change& change)
{
    const auto changeText = [&](std::string& text)
    {
        Orders orders = Read(text);
        const auto asked = FindAsked(orders, request);
        if (asked == orders.end())
            return false;
        change(orders, asked);
        text = Json::Write(orders);
        return true;
    };
    for (const std::string& key : {AWAITED_ORDERS, AwaitedOrders::OF_NOBODY})
    {
        std::string text = Preferences::GetText(key);
        if (changeText(text))
        {
            Preferences::SetText(key, text);
            return true;
        }
    }
    return QuorvNakama::KeptCopy::ChangeText(AWAITED_ORDERS, changeText);
}
}

std::string AwaitedOrders::Ask(const std::string& productId, const std::string& member,
                               const std::vector<EventRewardParameter>& goods)
{
    Orders orders = Load();
    orders.push_back({"", member, productId, Device::MakeToken(), goods});
    Store(orders);
    return orders.back().Request;
}

bool AwaitedOrders::HasAny()
{
    return !Load().empty();
}

bool AwaitedOrders::HasAsked(const std::string& request)
{
    Orders orders = Load();
    return FindAsked(orders, request) != orders.end();
}

void AwaitedOrders::TakeBack(const std::string& request)
{
    ChangeAsked(request, [](Orders& orders, Orders::iterator asked) { orders.erase(asked); });
}

void AwaitedOrders::Add(const AwaitedOrder& order)
{
    Orders orders = Load();
    if (Has(orders, order.TransactionId) || IsOfAnother(order.TransactionId) ||
        ChangeAsked(order.Request,
                    [&order](Orders&, Orders::iterator asked) { asked->TransactionId = order.TransactionId; }))
        return;
    orders.push_back(order);
    Store(orders);
}

bool AwaitedOrders::IsOfAnother(const std::string& transactionId)
{
    std::vector<std::string> texts = QuorvNakama::KeptCopy::GetTexts(AWAITED_ORDERS);
    texts.push_back(Preferences::GetText(OF_NOBODY));
    return !Has(Load(), transactionId) &&
           std::ranges::any_of(texts, [&](const std::string& text) { return Has(Read(text), transactionId); });
}

AwaitedOrder AwaitedOrders::Find(const std::string& transactionId)
{
    const Orders orders = Load();
    const auto order = std::ranges::find(orders, transactionId, &AwaitedOrder::TransactionId);
    return order == orders.end() ? AwaitedOrder() : *order;
}

void AwaitedOrders::Keep(const std::vector<StoreOrder>& orders)
{
    Orders own = Load();
    const auto isSettled = [&](const AwaitedOrder& one)
    {
        const auto order = std::ranges::find(orders, one.TransactionId, &StoreOrder::TransactionId);
        return order == orders.end() || order->Is == StoreOrder::State::Confirmed ||
               order->Is == StoreOrder::State::Failed;
    };
    if (std::erase_if(own, isSettled))
        Store(own);
}

void AwaitedOrders::Join(const Preferences::Entries& other)
{
    const auto orders = other.Texts.find(AWAITED_ORDERS);
    if (orders == other.Texts.end())
        return;
    Orders own = Load();
    std::ranges::copy_if(Read(orders->second), std::back_inserter(own),
                         [&own](const AwaitedOrder& order)
                         { return order.TransactionId.empty() || !Has(own, order.TransactionId); });
    Store(own);
}

std::string AwaitedOrders::LeaveToNobody()
{
    Orders orders = Read(Preferences::GetText(OF_NOBODY));
    const Orders own = Load();
    orders.insert(orders.end(), own.begin(), own.end());
    return Json::Write(orders);
}
}
