/*
 * Keeps lists of paid orders as JSON text in Preferences, under one key for the present record,
 * one for the guest's orders and one for each account name. Load reads a whole list, and Add
 * writes it back with one order more.
 */
#include "PaidOrders.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"

#include <algorithm>

namespace Common
{
std::vector<PaidOrder> PaidOrders::Load(const std::string& key)
{
    std::vector<PaidOrder> orders;
    Json::Read(Preferences::GetText(key), orders);
    return orders;
}

bool PaidOrders::Has(const std::string& transactionId)
{
    const std::vector<PaidOrder> orders = Load();
    return std::ranges::find(orders, transactionId, &PaidOrder::TransactionId) != orders.end();
}

void PaidOrders::Add(const PaidOrder& order)
{
    Add(order, PAID_ORDERS);
}

void PaidOrders::Add(const PaidOrder& order, const std::string& key)
{
    // Nothing here looks for a duplicate: IAPManager asks Has before it hands out and records an
    // order.
    std::vector<PaidOrder> orders = Load(key);
    orders.push_back(order);
    Preferences::SetText(key, Json::Write(orders));
}

void PaidOrders::AddOfGuest(const PaidOrder& order)
{
    Add(order, GUEST_ORDERS);
}

std::vector<PaidOrder> PaidOrders::LoadOfGuest()
{
    return Load(GUEST_ORDERS);
}

void PaidOrders::ForgetOfGuest()
{
    Preferences::Delete(GUEST_ORDERS);
}

void PaidOrders::KeepFor(const std::string& account)
{
    // Replaces what was kept for this account before.
    Preferences::SetText(KEPT_ORDERS + account, Preferences::GetText(PAID_ORDERS));
}

std::vector<PaidOrder> PaidOrders::LoadKeptFor(const std::string& account)
{
    return Load(KEPT_ORDERS + account);
}
}
