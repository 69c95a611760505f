#pragma once

#include "services/Store.h"

namespace Common
{
// The purchases whose goods were handed out and which the store may still repeat. They are stored together with the
// goods, so that the player has both or neither.
class PaidTransactions
{
public:
    static bool Has(const std::string& transactionId);
    static void Add(const std::string& transactionId);
    static void Remove(const std::string& transactionId);
    // Forgets those that the store no longer holds as pending.
    static void Keep(const std::vector<StoreOrder>& orders);

private:
    static std::vector<std::string> Load();
    static void Store(const std::vector<std::string>& transactions);
};
}
