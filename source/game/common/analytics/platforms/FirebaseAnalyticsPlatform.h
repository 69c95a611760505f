/*
 * Declares which reports reach Firebase; those not overridden fall to the empty bodies of the base
 * class. The inherited OnStarted registers the object with the hub, which then calls these methods
 * for each report. The class has no data of its own, and its two private helpers are static.
 */
#pragma once

#include "game/common/analytics/AnalyticsPlatform.h"
#include "services/EventService.h"

namespace Common
{
// Reports to Firebase for titles without a reporter of their own.
class FirebaseAnalyticsPlatform : public AnalyticsPlatform
{
public:
    // The override mark ties each signature to the report list: a parameter changed there but not
    // here stops the build.
    void SendEventTutorialStep(Words gameMode, int levelIndex, Words tutorialName, int tutorialStageIndex,
                               bool starting) override;
    void SendTutorialComplete(Words gameMode, int levelIndex, Words tutorialName) override;
    void SendLevelComplete(Words gameMode, int levelIndex) override;
    void SendLevelStart(Words gameMode, int levelIndex, int winStreak) override;
    void SendLevelContinue(Words gameMode, int levelIndex) override;
    void SendLevelExit(Words gameMode, int levelIndex) override;
    using AnalyticsPlatform::SendEarnVirtualCurrency;
    // An override hides the other overloads of its name, so the using line brings back the form
    // that takes a CurrencyAnalyticPayload. That form keeps the empty body of the base class.
    void SendEarnVirtualCurrency(Words product, Words currencyName, int amount, int balance, Words source) override;
    using AnalyticsPlatform::SendSpendVirtualCurrency;
    // The same holds for spending.
    void SendSpendVirtualCurrency(Words product, Words currencyName, int amount, int balance, Words source) override;
    void SendPromoEventSeen(Words PromoID, Words EventID, bool FirstView, Words Param) override;
    void SendLeaderboardEventComplete(Words source, Words rewardTier, Words leaderboardStanding) override;
    void SendLeaderboardPrizesCollected(Words source, Words subsource) override;
    void SendFirstIapStoreVisit(Words ViewLocation) override;
    void SendGainPowerup(Words source, Words powerupName, int quantityGained, int totalPowerups) override;
    void SendUsePowerup(Words source, Words powerupName, int quantityUsed, int totalPowerups) override;
    void SendGainBooster(Words source, Words boosterName, int quantityGained, int totalBoosters) override;
    void SendUseBooster(Words source, Words boosterName, int quantityUsed, int totalBoosters) override;
    void SendMenuButtonClicked(Words source, Words subsource, Words details) override;

private:
    // The extras may be left out, and then mode and level are all that the event carries.
    static void SendOfLevel(Words event, Words gameMode, int levelIndex, const EventService::Parameters& more = {});
    // nameKey is the key under which name is sent, such as "booster_name".
    static void SendItem(Words event, Words nameKey, Words name, int quantity, int total);
};
}
