/*
 * Keeps the ids of handed out transactions as one JSON list in the preferences. Each change loads
 * the list, edits it and writes it back whole; it reaches storage with the next save of the
 * preferences.
 */
#include "PaidTransactions.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"

#include <algorithm>

namespace Common
{
namespace
{
const std::string PAID_TRANSACTIONS = "PAID_TRANSACTIONS";
}

std::vector<std::string> PaidTransactions::Load()
{
    std::vector<std::string> transactions;
    const std::string text = Preferences::GetText(PAID_TRANSACTIONS);
    if (!text.empty())
        Json::Read(text, transactions);
    return transactions;
}

void PaidTransactions::Store(const std::vector<std::string>& transactions)
{
    // An empty list leaves no entry, which Load reads as empty again.
    if (transactions.empty())
        Preferences::Delete(PAID_TRANSACTIONS);
    else
        Preferences::SetText(PAID_TRANSACTIONS, Json::Write(transactions));
}

bool PaidTransactions::Has(const std::string& transactionId)
{
    const std::vector<std::string> transactions = Load();
    return std::ranges::find(transactions, transactionId) != transactions.end();
}

void PaidTransactions::Add(const std::string& transactionId)
{
    std::vector<std::string> transactions = Load();
    transactions.push_back(transactionId);
    Store(transactions);
}

void PaidTransactions::Remove(const std::string& transactionId)
{
    std::vector<std::string> transactions = Load();
    if (std::erase(transactions, transactionId))
        Store(transactions);
}

void PaidTransactions::Keep(const std::vector<StoreOrder>& orders)
{
    std::vector<std::string> transactions = Load();
    // With A and B listed and only A pending in orders, B is forgotten, whether it is missing
    // there or in another state. An empty orders forgets all, so it has to be the store's full
    // answer.
    const auto isOver = [&orders](const std::string& id)
    {
        const auto order = std::ranges::find(orders, id, &StoreOrder::TransactionId);
        return order == orders.end() || order->Is != StoreOrder::State::Pending;
    };
    if (std::erase_if(transactions, isOver))
        Store(transactions);
}
}
