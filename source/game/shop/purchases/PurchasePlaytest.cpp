// buy PRODUCT as a shop's button does, and what became of it.

#include "IAPManager.h"

#include "engine/testing/Playtest.h"
#include "engine/world/Phases.h"

namespace Common
{
namespace
{
// Shared by the command and the expression, so that a script can start a purchase and ask later
// how it ended.
std::string outcome = "none";

void Buy(const Playtest::Words& words)
{
    IAPManager* store = IAPManager::Instance;
    if (!store)
        throw Playtest::Failure("nothing can be bought here");
    // Set before the store is asked: a callback that runs inside PurchaseProduct would otherwise
    // be overwritten.
    outcome = "open";
    const auto tell = [store](const char* result)
    {
        Action<> action;
        action.Add(store, [result] { outcome = result; });
        return action;
    };
    // Here the purchase never began.
    if (!store->PurchaseProduct(words[0], tell("bought"), tell("failed"), tell("deferred")))
        outcome = "refused";
}

AT_START(Playtest::AddCommand("buy", "PRODUCT", &Buy) &&
         Playtest::AddExpression("purchase", "", [](const Playtest::Words&) { return outcome; }) &&
         Phases::AddReset([] { outcome = "none"; }));
}
}
