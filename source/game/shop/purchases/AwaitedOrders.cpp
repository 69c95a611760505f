#include "AwaitedOrders.h"

#include "engine/device/Preferences.h"
#include "game/backend/KeptCopy.h"

namespace Common
{
void AwaitedOrders::Add(const std::string& transactionId)
{
    const std::string own = Preferences::GetText(AWAITED_ORDERS);
    if (own.find(transactionId) == std::string::npos && !IsOfAnother(transactionId))
        Preferences::SetText(AWAITED_ORDERS, own + transactionId + " ");
}

bool AwaitedOrders::IsOfAnother(const std::string& transactionId)
{
    return Preferences::GetText(AWAITED_ORDERS).find(transactionId) == std::string::npos &&
           Preferences::GetText(QuorvNakama::KeptCopy::AllKey).find(transactionId) != std::string::npos;
}
}
