#pragma once

#include "engine/core/Fields.h"

#include <string>
#include <vector>

namespace Common
{
struct PaidOrder
{
    std::string TransactionId;
    std::string ProductId;
    FIELDS(TransactionId, ProductId)
};

// Every order whose goods are in the player's record, for good. It travels with the record: when another copy takes its
// place, the orders that this one lacks are known.
class PaidOrders
{
public:
    static inline const std::string PAID_ORDERS = "PAID_ORDERS";
    static inline const std::string GUEST_ORDERS = "GUEST_ORDERS";
    static inline const std::string KEPT_ORDERS = "PAID_ORDERS_"; // and the account

    static bool Has(const std::string& transactionId);
    static void Add(const PaidOrder& order);

    // Bought while the copy was nobody's by name: they go along, once, into the first named account entered.
    static void AddOfGuest(const PaidOrder& order);
    static std::vector<PaidOrder> LoadOfGuest();
    static void ForgetOfGuest();

    // Another account's copy replaces this one: what it holds stays known until the account is entered again.
    static void KeepFor(const std::string& account);
    static std::vector<PaidOrder> LoadKeptFor(const std::string& account);

private:
    static std::vector<PaidOrder> Load(const std::string& key = PAID_ORDERS);
    static void Add(const PaidOrder& order, const std::string& key);
};
}
