/*
 * Overrides a few hooks of the shared analytics interface; each shapes its event and leaves
 * sending, and the check that Facebook has started, to the private Send.
 */
#pragma once

#include "game/common/analytics/AnalyticsPlatform.h"
#include "services/EventService.h"

// Reports to Facebook, once it has started.
class FacebookAnalyticsPlatform : public Common::AnalyticsPlatform
{
    using Words = Common::Words;

public:
    static bool IsFbInitialized();

    void SendLevelComplete(Words gameMode, int levelIndex) override;
    void SendLevelLost(Words gameMode, int levelIndex) override;
    void SendLevelStart(Words gameMode, int levelIndex, int winStreak) override;
    void SendLevelContinueDialogShown(Words gameMode, int levelIndex) override;
    void SendPromoEventSeen(Words PromoID, Words EventID, bool FirstView, Words Param) override;
    void SendFirstIapStoreVisit(Words ViewLocation) override;

private:
    // No default list here: each caller passes at least one detail.
    static void Send(Words event, EventService::Parameters parameters);
};
