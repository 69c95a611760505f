#pragma once

#include "game/shop/purchases/IAPManager.h"
#include "game/loyalty/client/LmxRecords.h"

// The title's purchases, and the loyalty points that they and events pay. Without a member they wait until the player signs
// in. What could not be credited is sent again from the dialog that says so, and when the member signs in the next time.
class ZQTIAPManager : public Common::IAPManager
{
public:
    using PointsChanges = std::vector<ZQ_Lumiscape::PointsChangeRequest>;

    static ZQTIAPManager* Find(); // none while the title can't sell

    bool ProcessGameSpecificPayout(const StorePayout& payout) override;
    std::string GetMember() const override;
    bool ProcessPointRewards(const std::string& type, int quantity); // false: no such points
    void SendPointRewards(PointsChanges changes);
    void ResendPointRewards();
    void LMXConnectionCallback(std::vector<ZQ_Lumiscape::PointsChangeResult> results);
    void LMXOTPCallback(ZQ_Lumiscape::eLmxError error);

    void OnPlayerChanged() override;
    void OnCreated() override;

private:
    PointsChanges _resendChangeRequests;

    static PointsChanges MakeChanges(const std::string& type, int quantity);
    bool Adjust(PointsChanges changes);
    void ResendKeptRewards();
};
