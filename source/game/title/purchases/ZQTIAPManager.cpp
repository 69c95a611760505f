#include "ZQTIAPManager.h"

#include "ZQTIAPProductSubtypes.h"

REGISTER_COMPONENT(ZQTIAPManager)

bool ZQTIAPManager::ProcessGameSpecificPayout(const StorePayout& payout)
{
    return ProcessPointRewards(payout.Subtype, payout.GetWholeQuantity());
}

bool ZQTIAPManager::ProcessPointRewards(const std::string& type, int)
{
    return type == ZQTIAPProductSubtypes::PRAVIX_POINTS || type == ZQTIAPProductSubtypes::TIER_CREDITS ||
           type == ZQTIAPProductSubtypes::PRAVIX_POINTS_AND_TIER_CREDITS;
}
