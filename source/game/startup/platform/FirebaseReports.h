/*
 * Settles which Firebase event a game call becomes and leaves one pure virtual hook, SendOfLevel,
 * to the derived class. A level call made through AnalyticsPlatform lands in the override here,
 * which picks the event name and calls the hook.
 */
#pragma once

#include "game/common/analytics/AnalyticsPlatform.h"
#include "services/EventService.h"

namespace Common
{
// What every title reports to Firebase in the same way; they differ in what they say of a level.
class FirebaseReports : public AnalyticsPlatform
{
public:
    void SendEventTutorialStep(Words gameMode, int levelIndex, Words tutorialName, int tutorialStageIndex,
                               bool starting) override;
    void SendTutorialComplete(Words gameMode, int levelIndex, Words tutorialName) override;
    void SendLevelComplete(Words gameMode, int levelIndex) override;
    void SendLevelStart(Words gameMode, int levelIndex, int winStreak) override;
    void SendLevelContinue(Words gameMode, int levelIndex) override;
    void SendLevelExit(Words gameMode, int levelIndex) override;
    using AnalyticsPlatform::SendEarnVirtualCurrency;
    // An override hides base overloads of the same name; the using line above keeps them callable
    // through this class.
    void SendEarnVirtualCurrency(Words product, Words currencyName, int amount, int balance, Words source) override;
    using AnalyticsPlatform::SendSpendVirtualCurrency;
    void SendSpendVirtualCurrency(Words product, Words currencyName, int amount, int balance, Words source) override;
    void SendPromoEventSeen(Words PromoID, Words EventID, bool FirstView, Words Param) override;
    void SendFirstIapStoreVisit(Words ViewLocation) override;

protected:
    // The default for more holds only for calls through this class's type, as in FirebaseReports'
    // own methods.
    virtual void SendOfLevel(Words event, Words gameMode, int levelIndex,
                             const EventService::Parameters& more = {}) = 0;
};
}
