/*
 * Declares an analytics target whose events reach EventService. Calls on the AnalyticsPlatform
 * interface arrive at the overrides, while code with an event of its own can use the static
 * senders without having an instance.
 */
#pragma once

#include "game/common/analytics/AnalyticsPlatform.h"
#include "services/EventService.h"

// Reports to the game's own analytics.
class PravixAnalyticsPlatform : public Common::AnalyticsPlatform
{
    using Words = Common::Words;

public:
    static void SendAnalyticData(Words AnalyticID, const EventService::Parameters& Data, bool RelayStat = false);
    // Wraps EventID as the single parameter EVENT_ID; an event that needs more must use
    // SendAnalyticData.
    static void SendGenericAnalytic(Words AnalyticID, Words EventID);

    void SendLevelComplete(Words gameMode, int levelIndex) override;
    void SendLevelLost(Words gameMode, int levelIndex) override;
    void SendLevelStart(Words gameMode, int levelIndex, int winStreak) override;
    void SendLevelContinueDialogShown(Words gameMode, int levelIndex) override;
    void SendPromoEventSeen(Words PromoID, Words EventID, bool FirstView, Words Param) override;
    void SendFirstIapStoreVisit(Words ViewLocation) override;
    void SendNakamaReport(Words message, Words additionalData) override;
    void SendSweepstakesEntry(Words sweepstakes_id, Words user_info) override;
    void SendRAFRewardedEvent(Words referrerId) override;
};
