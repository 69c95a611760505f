/*
 * Keeps the list of paid orders as one JSON text in the preferences, read afresh by each call, so
 * a replaced record counts at once.
 */
#include "PaidOrders.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"

#include <algorithm>

namespace Common
{
std::vector<PaidOrder> PaidOrders::Load()
{
    std::vector<PaidOrder> orders;
    Json::Read(Preferences::GetText(PAID_ORDERS), orders);
    return orders;
}

bool PaidOrders::Has(const std::string& transactionId)
{
    const std::vector<PaidOrder> orders = Load();
    return std::ranges::find(orders, transactionId, &PaidOrder::TransactionId) != orders.end();
}

// Doesn't look for duplicates; callers ask Has first.
void PaidOrders::Add(const PaidOrder& order)
{
    std::vector<PaidOrder> orders = Load();
    orders.push_back(order);
    Preferences::SetText(PAID_ORDERS, Json::Write(orders));
}
}
