#pragma once

#include <string>

namespace Common
{
// The orders that somebody has yet to agree to. Each is its buyer's, also when the answer finds another player here: the
// buyer's copy goes on knowing it while it is kept for him.
class AwaitedOrders
{
public:
    static inline const std::string AWAITED_ORDERS = "AWAITED_ORDERS";

    static void Add(const std::string& transactionId);
    static bool IsOfAnother(const std::string& transactionId);
};
}
