#pragma once

#include "game/backend/NakamaDataManager.h"

// Further is who has completed more levels, and beyond the last level who has won more of the random ones. Nothing is taken
// over while a level starts or runs. When the server's record was taken over in the middle of the game, the game starts
// again from its title.
class ZQTNakamaDataManager : public QuorvNakama::NakamaDataManager
{
public:
    void OnStarted() override;
    void OnDataPulled() override;

protected:
    int CompareWith(const std::string& record) const override;
    bool HasWonLevels() const override;
    bool CanTakeOver() const override;
    std::string GetOwnChanges(const std::string& record) const override;
    std::vector<std::string> GetEarlierRecords(const std::string& record) const override;
    bool AddMissing(const std::string& record) override;
    void OnReloadDataComplete() override;
    void OnDeviceAhead() override;
    void OnPlayerExchanged() override;
    void OnConflictSettled(QuorvNakama::Copy holds) override;

private:
    Routine RestartGame();
};
