#pragma once

#include "engine/core/Fields.h"
#include "engine/device/Preferences.h"
#include "game/common/rewards/EventRewardParameter.h"
#include "services/Store.h"

#include <string>
#include <vector>

namespace Common
{
struct AwaitedOrder
{
    std::string TransactionId; // none until the store has answered
    std::string Member;        // of a programme that pays with it, if he was signed in there when he ordered
    std::string ProductId;
    std::string Request; // what the store was told to call it
    // Of an event's offer, which the studio may change before it is paid.
    std::vector<EventRewardParameter> Goods;
    FIELDS(TransactionId, Member, ProductId, Request, Goods)
};

// The orders whose goods the player has yet to get, from the moment when he asks the store: perhaps somebody still has to
// agree. They are his, also when the store speaks of them while another player is here, for they wait with the rest of what
// he has.
class AwaitedOrders
{
public:
    // Answers the name of the request.
    static std::string Ask(const std::string& productId, const std::string& member,
                           const std::vector<EventRewardParameter>& goods = {});
    static bool HasAny();
    static bool HasAsked(const std::string& request); // the present player, and the store hasn't answered
    static void TakeBack(const std::string& request); // whoever has asked

    static void Add(const AwaitedOrder& order); // for who has asked for it, unless its buyer is known
    static bool IsOfAnother(const std::string& transactionId);
    static AwaitedOrder Find(const std::string& transactionId); // an empty one if he doesn't await it

    static void Keep(const std::vector<StoreOrder>& orders); // forgets those that the store has settled
    static void Join(const Preferences::Entries& other);     // a copy of the player that gives way

    // What a player who deletes his account still awaits is nobody's, and the store pays it back. This is all of that kind.
    static inline const std::string OF_NOBODY = "ORDERS_OF_NOBODY";
    static std::string LeaveToNobody();
};
}
