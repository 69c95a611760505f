/*
 * Declares the component through which the game reports play, currency and promos to Firebase. The
 * overrides answer calls made through AnalyticsPlatform, and the level ones share the private
 * SendOfLevel. SendGenericAnalytic is static and needs no instance.
 */
#pragma once

#include "game/common/analytics/AnalyticsPlatform.h"
#include "services/EventService.h"

namespace Common
{
// The title's reports to Firebase.
class Velmora_FirebaseAnalyticsPlatform : public AnalyticsPlatform
{
public:
    // `inline` lets the header define the string once for the whole program, however many files
    // include it.
    static inline const std::string LEVEL_NUMBER = "level_number";

    static void SendGenericAnalytic(Words AnalyticID, Words EventID);

    void SendEventTutorialStep(Words gameMode, int levelIndex, Words tutorialName, int tutorialStageIndex,
                               bool starting) override;
    void SendTutorialComplete(Words gameMode, int levelIndex, Words tutorialName) override;
    void SendLevelComplete(Words gameMode, int levelIndex) override;
    void SendLevelStart(Words gameMode, int levelIndex, int winStreak) override;
    void SendLevelContinue(Words gameMode, int levelIndex) override;
    void SendLevelExit(Words gameMode, int levelIndex) override;
    using AnalyticsPlatform::SendEarnVirtualCurrency;
    // The `using` keeps the base's overloads of this name callable on this class; the override
    // alone would hide them.
    void SendEarnVirtualCurrency(Words product, Words currencyName, int amount, int balance, Words source) override;
    using AnalyticsPlatform::SendSpendVirtualCurrency;
    void SendSpendVirtualCurrency(Words product, Words currencyName, int amount, int balance, Words source) override;
    void SendAbTestExecutionInfo(Words testName, Words testGroup) override;
    void SendPromoEventSeen(Words PromoID, Words EventID, bool FirstView, Words Param) override;
    void SendFirstIapStoreVisit(Words ViewLocation) override;
    void SendSweepstakesEntry(Words sweepstakes_id, Words user_info) override;

private:
    // Without `more` just the level's own parameters go out.
    static void SendOfLevel(Words event, Words gameMode, int levelIndex, const EventService::Parameters& more = {});
};
}
