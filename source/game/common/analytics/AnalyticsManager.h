#pragma once

#include "AnalyticsReports.h"

#include "engine/world/Component.h"

namespace Common
{
class AnalyticsContextResolverBase;
class AnalyticsPlatform;

// Where the game reports what happens; each report goes to every platform, in the order in which they registered.
//
//     if (AnalyticsManager::Instance)
//         AnalyticsManager::Instance->SendLevelComplete("Match3", 12);
class AnalyticsManager : public Component
{
public:
    static inline Ref<AnalyticsManager> Instance; // the latest one

    // While one exists nothing is reported: what happens was reported before.
    class Silence
    {
    public:
        Silence() { ++_silences; }
        ~Silence() { --_silences; }
        Silence(const Silence&) = delete;
        Silence& operator=(const Silence&) = delete;
    };

#define DECLARE_REPORT(name, parameters, arguments) void name parameters;
    FORWARDED_REPORTS(DECLARE_REPORT)
#undef DECLARE_REPORT

    void SendTutorialStageStart(Words gameMode, int levelIndex, Words tutorialName, int tutorialStageIndex);
    void SendTutorialStageComplete(Words gameMode, int levelIndex, Words tutorialName, int tutorialStageIndex);
    void SendFTUEComplete();
    void SendEventEventMilestoneComplete(Words eventId, int milestone);
    void SendEventSeasonMilestoneComplete(Words seasonPassId, int milestoneNumber, bool isPremium);
    void SendEventSeasonPassComplete(Words seasonPassId, bool isPremium);
    void SendEventSeasonPassOpen(Words seasonPassId, bool isPremium);
    void SendEventReset(int level);
    void SendFirstIapStoreVisit(Words ViewLocation);                  // once an installation
    void SendSweepstakesEntry(Words sweepstakes_id, Words user_info); // unless one is empty
    void SendIdleBusinessUpgraded(Words businessName, int businessLevel);
    void SendIdleUnlockItem(Words source, Words itemType, Words itemName, Words subsource, Words details);
    void SendSyncId(Words source, Words subsource);
    void SendCollectionComplete(Words analyticName, Words source, Words subsource);
    void SendEarnCollectionCompletionReward(Words currencyName, Words source, Words subsource, Words details);
    void SendSwitchArea(Words source, Words subsource);
    void SendLevelsAttempt(const LevelsAttemptAnalyticPayload& payload);
    void SendIAPPurchaseEvent(Words itemType, Words itemName, int itemAmount, float revenue, Words currency,
                              Words transactionId, Words token, bool isGross, Words source, Words subsource,
                              Words details, Words promouid, Words city, Words region, Words country);
    void SendIAPPurchaseFailedEvent(Words itemType, Words itemName, int itemAmount, float revenue, Words currency,
                                    Words transactionId, Words promouid, Words failureReason);
    void SendRAFRewardedEvent(Words referrerId);

    void RegisterPlatform(AnalyticsPlatform* platform);

    // Names for reports; without a resolver none for the scene, and a type is its own name.
    std::string GetAnalyticSceneName() const;
    std::string GetAnalyticNameFromType(const std::string& type) const;

    void OnCreated() override;

private:
    static inline int _silences = 0;
    Ref<AnalyticsContextResolverBase> _contextResolver;
    std::vector<Ref<AnalyticsPlatform>> _platforms;

    // What one platform does wrong is logged, and the next one hears all the same.
    template <class Report>
    void TellPlatforms(Report report) const;

    FIELDS(_contextResolver)
};
}
