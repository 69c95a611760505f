#pragma once

#include "game/backend/NakamaDataManager.h"

// Further is who has completed more levels, and beyond the last level who has won more of the random ones. When the
// server's record was taken over in the middle of the game, the game starts again from its title.
class ZQTNakamaDataManager : public QuorvNakama::NakamaDataManager
{
protected:
    bool IsLocalAhead(const Objects& read) const override { return CompareWith(read) > 0; }
    bool IsRemoteAhead(const Objects& read) const override { return CompareWith(read) < 0; }
    void OnReloadDataComplete() override;
    void OnDataPulled() override;
    void OnConflictSettled(bool serverWon) override;

private:
    static int CompareWith(const Objects& read); // above 0: the device is ahead
    Routine RestartGame();
};
