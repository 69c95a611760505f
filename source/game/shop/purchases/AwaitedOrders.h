#pragma once

#include "engine/core/Fields.h"
#include "engine/device/Preferences.h"
#include "services/Store.h"

#include <string>
#include <vector>

namespace Common
{
struct AwaitedOrder
{
    std::string TransactionId;
    std::string Member; // of a programme that pays with it, if he was signed in there when he ordered
    FIELDS(TransactionId, Member)
};

// The orders whose goods the player has yet to get: perhaps somebody still has to agree. They are his, also when the store
// speaks of them while another player is here, for they wait with the rest of what he has.
class AwaitedOrders
{
public:
    static void Add(const AwaitedOrder& order); // unless its buyer is known
    static bool IsOfAnother(const std::string& transactionId);
    static std::string GetMember(const std::string& transactionId);

    static void Keep(const std::vector<StoreOrder>& orders); // forgets those that the store has settled
    static void Join(const Preferences::Entries& other);     // a copy of the player that gives way
};
}
