#pragma once

#include "game/backend/NakamaDataManager.h"

// Further is who has completed more levels, and beyond the last level who has won more of the random ones. Nothing is taken
// over while a level starts or runs. When the server's record was taken over in the middle of the game, the game starts
// again from its title.
class ZQTNakamaDataManager : public QuorvNakama::NakamaDataManager
{
protected:
    bool IsLocalAhead(const std::string& record) const override { return CompareWith(record) > 0; }
    bool IsRemoteAhead(const std::string& record) const override { return CompareWith(record) < 0; }
    bool CanTakeOver() const override;
    std::string GetOwnChanges(const std::string& record) const override;
    bool PayOrders(const std::vector<Common::PaidOrder>& orders) override;
    std::string MakeNewPlayer() override;
    bool PayMissingOrders(const std::string& replaced) override;
    void OnReloadDataComplete() override;
    void OnDeviceAhead() override;
    void OnDataPulled() override;
    void OnConflictSettled(bool serverWon) override;

private:
    static int CompareWith(const std::string& record); // above 0: the device is ahead
    Routine RestartGame();
};
