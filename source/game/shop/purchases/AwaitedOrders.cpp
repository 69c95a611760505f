#include "AwaitedOrders.h"

#include "engine/core/Json.h"
#include "game/backend/KeptCopy.h"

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
}

void AwaitedOrders::Add(const AwaitedOrder& order)
{
    Orders orders = Load();
    if (Has(orders, order.TransactionId) || IsOfAnother(order.TransactionId))
        return;
    orders.push_back(order);
    Store(orders);
}

bool AwaitedOrders::IsOfAnother(const std::string& transactionId)
{
    return !Has(Load(), transactionId) &&
           std::ranges::any_of(QuorvNakama::KeptCopy::GetTexts(AWAITED_ORDERS),
                               [&](const std::string& text) { return Has(Read(text), transactionId); });
}

std::string AwaitedOrders::GetMember(const std::string& transactionId)
{
    const Orders orders = Load();
    const auto order = std::ranges::find(orders, transactionId, &AwaitedOrder::TransactionId);
    return order == orders.end() ? "" : order->Member;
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
    for (const AwaitedOrder& order : Read(orders->second))
        Add(order);
}
}
