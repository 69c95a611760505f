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

    static bool HasAny() { return !Load().empty(); }
    static bool Has(const std::string& transactionId);
    static void Add(const PaidOrder& order);

private:
    static std::vector<PaidOrder> Load();
};
}
