/*
 * Overrides hooks of the shared analytics interface, each of which turns its arguments into one
 * event. They meet in two private helpers: SendLevelEvent shapes the level stages and hands them
 * to Send, which adds the player's ID. Arguments without a place in the event, such as the win
 * streak, are ignored.
 */
#pragma once

#include "game/common/analytics/AnalyticsPlatform.h"
#include "services/EventService.h"

// Reports to the attribution service. All its values are texts.
class AppsFlyerAnalyticsPlatform : public Common::AnalyticsPlatform
{
    using Words = Common::Words;

public:
    // Static and no override, so it is called by the class's name rather than through the common
    // interface.
    static void SendGenericAnalytic(Words AnalyticID, Words EventID);

    void SendTutorialComplete(Words gameMode, int levelIndex, Words tutorialName) override;
    void SendLevelComplete(Words gameMode, int levelIndex) override;
    void SendLevelStart(Words gameMode, int levelIndex, int winStreak) override;
    void SendLevelContinue(Words gameMode, int levelIndex) override;
    void SendInstall(Words type, Words source, Words subSource, Words creativeId, Words advertisingId, Words city,
                     Words region, Words attributionId) override;
    void SendLaunch() override;
    void SendSessionBegin() override;
    void SendSessionEnd(double time) override;
    void SendLocationSwitch(Words newLocationName, int newLocationIndex) override;
    void SendMoneyPurchaseSuccess(Words source, Words product, int quantity, float localizedPrice, Words currencyCode,
                                  Words transationID) override;
    void SendMoneyPurchaseFailed(Words product, int quantity, float localizedPrice, Words currencyCode,
                                 Words reason) override;
    void SendOutOfLives(Words gameMode, int levelIndex) override;
    void SendLifeLost(Words gameMode, int levelIndex, int livesRemaining) override;
    void SendAbTestExecutionInfo(Words testName, Words testGroup) override;
    void SendPromoEventSeen(Words PromoID, Words EventID, bool FirstView, Words Param) override;
    void SendFirstIapStoreVisit(Words ViewLocation) override;

private:
    // The list is taken by value because the ID is inserted into it; the default serves events
    // without details of their own, such as af_launch.
    static void Send(Words event, EventService::Parameters parameters = {});
    static void SendLevelEvent(Words gameMode, int levelIndex, Words description);
};
