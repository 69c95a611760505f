/*
 * Adds leaderboard, item and menu events to the reports it inherits, and supplies the form in
 * which level events go out. The four item methods meet in SendItem, which takes the event name
 * and the key as arguments.
 */
#pragma once

#include "FirebaseReports.h"

namespace Common
{
// Reports to Firebase for titles without a reporter of their own.
class FirebaseAnalyticsPlatform : public FirebaseReports
{
public:
    void SendLeaderboardEventComplete(Words source, Words rewardTier, Words leaderboardStanding) override;
    void SendLeaderboardPrizesCollected(Words source, Words subsource) override;
    void SendGainPowerup(Words source, Words powerupName, int quantityGained, int totalPowerups) override;
    void SendUsePowerup(Words source, Words powerupName, int quantityUsed, int totalPowerups) override;
    void SendGainBooster(Words source, Words boosterName, int quantityGained, int totalBoosters) override;
    void SendUseBooster(Words source, Words boosterName, int quantityUsed, int totalBoosters) override;
    void SendMenuButtonClicked(Words source, Words subsource, Words details) override;

private:
    // Private here, but a virtual call from the base class still lands in it.
    void SendOfLevel(Words event, Words gameMode, int levelIndex, const EventService::Parameters& more) override;
    static void SendItem(Words event, Words nameKey, Words name, int quantity, int total);
};
}
