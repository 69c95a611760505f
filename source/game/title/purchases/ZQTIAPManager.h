#pragma once

#include "game/common/purchases/IAPManager.h"

// The title's purchases. Loyalty points are known but go nowhere while the player can't have an account.
class ZQTIAPManager : public Common::IAPManager
{
public:
    bool ProcessGameSpecificPayout(const StorePayout& payout) override;
    bool ProcessPointRewards(const std::string& type, int quantity);
};
