/*
 * Passes each report on to every registered analytics platform, in the order they registered. A
 * Send method turns its arguments into what the platforms take, in many cases writes a log line,
 * and hands TellPlatforms a small function that is run once for each platform. Simple reports are
 * generated from a list by a macro; the others are written out. Platforms must register before a
 * report is sent, as nothing is kept for latecomers. Names of scenes and types come from a
 * resolver, if there is one.
 */
#include "AnalyticsManager.h"

#include "AnalyticsContextResolverBase.h"
#include "AnalyticsPlatform.h"

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"

REGISTER_COMPONENT(Common::AnalyticsManager)

namespace Common
{
namespace
{
// Stored under this text in the preferences, so changing it would make every player's next store
// visit a first one again.
const std::string StoreVisitedKey = "IAP_STORE_VISITED";

std::string Premium(bool isPremium)
{
    return isPremium ? "premium" : "free";
}
}

// The function is called once for each platform, so it must leave its captured values intact:
// moving one out would give the second platform an empty value. All calls end before this returns,
// which is why the callers can capture their arguments by reference.
template <class Report>
void AnalyticsManager::TellPlatforms(Report report) const
{
    // Any count above zero silences the platforms. The report is dropped, not put off, though a
    // log line written by the caller stays.
    if (_silences > 0)
        return;
    // Empty references are passed over. The guard stands inside the loop, around one platform at a
    // time, so that a failure in one service does not keep the report from the rest.
    for (const Ref<AnalyticsPlatform>& platform : _platforms)
        if (platform)
            Guard([&] { report(*platform); }, [] { return "a report to one of the analytics services failed"; });
}

// Parameters and arguments arrive with their own parentheses, so their commas do not split the
// macro's arguments. An entry called SendX becomes a method that logs "AnalyticsManager SendX" and
// calls SendX on each platform, so the name must exist on both sides.
#define FORWARD_REPORT(name, parameters, arguments)                                                                    \
    void AnalyticsManager::name parameters                                                                             \
    {                                                                                                                  \
        Log::Info("AnalyticsManager " #name);                                                                          \
        TellPlatforms([&](AnalyticsPlatform& platform) { platform.name arguments; });                                  \
    }
FORWARDED_REPORTS(FORWARD_REPORT)
#undef FORWARD_REPORT

void AnalyticsManager::SendTutorialStageStart(Words gameMode, int levelIndex, Words tutorialName,
                                              int tutorialStageIndex)
{
    Log::Info("AnalyticsManager SendTutorialStageStart");
    // Start and completion share one platform method; the last argument is true for a start and
    // false for a completion.
    TellPlatforms([&](AnalyticsPlatform& platform)
                  { platform.SendEventTutorialStep(gameMode, levelIndex, tutorialName, tutorialStageIndex, true); });
}

void AnalyticsManager::SendTutorialStageComplete(Words gameMode, int levelIndex, Words tutorialName,
                                                 int tutorialStageIndex)
{
    Log::Info("AnalyticsManager SendTutorialStageComplete");
    TellPlatforms([&](AnalyticsPlatform& platform)
                  { platform.SendEventTutorialStep(gameMode, levelIndex, tutorialName, tutorialStageIndex, false); });
}

void AnalyticsManager::SendFTUEComplete()
{
    // The log uses another name than the method, so search it for SendFirstTutorialComplete.
    Log::Info("AnalyticsManager SendFirstTutorialComplete");
    TellPlatforms([](AnalyticsPlatform& platform) { platform.SendFTUEComplete(); });
}

void AnalyticsManager::SendEventEventMilestoneComplete(Words eventId, int milestone)
{
    Log::Info("AnalyticsManager SendEventEventMilestoneComplete");
    // Platforms take the milestone as text: 3 becomes "3".
    TellPlatforms([&](AnalyticsPlatform& platform)
                  { platform.SendEventEventMilestoneComplete(eventId, std::to_string(milestone)); });
}

void AnalyticsManager::SendEventSeasonMilestoneComplete(Words seasonPassId, int milestoneNumber, bool isPremium)
{
    Log::Info("AnalyticsManager SendEventSeasonMilestoneComplete");
    TellPlatforms(
        [&](AnalyticsPlatform& platform) {
            // Milestone 3 of a paid pass reaches the platforms as "3" and "premium", of an unpaid
            // one as "3" and "free".
            platform.SendEventSeasonMilestoneComplete(seasonPassId, std::to_string(milestoneNumber),
                                                      Premium(isPremium));
        });
}

void AnalyticsManager::SendEventSeasonPassComplete(Words seasonPassId, bool isPremium)
{
    Log::Info("AnalyticsManager SendEventSeasonPassComplete");
    TellPlatforms([&](AnalyticsPlatform& platform)
                  { platform.SendEventSeasonPassComplete(seasonPassId, Premium(isPremium)); });
}

void AnalyticsManager::SendEventSeasonPassOpen(Words seasonPassId, bool isPremium)
{
    Log::Info("AnalyticsManager SendEventSeasonPassOpen");
    TellPlatforms([&](AnalyticsPlatform& platform)
                  { platform.SendEventSeasonPassOpen(seasonPassId, Premium(isPremium)); });
}

void AnalyticsManager::SendEventReset(int level)
{
    Log::Info("AnalyticsManager SendReset");
    // The platforms' method is called SendReset and takes the level as text.
    TellPlatforms([&](AnalyticsPlatform& platform) { platform.SendReset(std::to_string(level)); });
}

void AnalyticsManager::SendFirstIapStoreVisit(Words ViewLocation)
{
    // Anything but 0 means the visit was reported before, in this run or an earlier one.
    if (Preferences::GetInteger(StoreVisitedKey) != 0)
        return;
    Log::Info("AnalyticsManager SendFirstIapStoreVisit");
    TellPlatforms([&](AnalyticsPlatform& platform) { platform.SendFirstIapStoreVisit(ViewLocation); });
    // Written whatever came of the report, since TellPlatforms returns no result; a visit made
    // during a silence also counts as the first.
    Preferences::SetInteger(StoreVisitedKey, 1);
}

void AnalyticsManager::SendSweepstakesEntry(Words sweepstakes_id, Words user_info)
{
    // An entry needs both the sweepstakes and the user; if either is empty, nothing is logged or
    // sent.
    if (sweepstakes_id.empty() || user_info.empty())
        return;
    Log::Info("AnalyticsManager SendSweepstakesEntry");
    TellPlatforms([&](AnalyticsPlatform& platform) { platform.SendSweepstakesEntry(sweepstakes_id, user_info); });
}

void AnalyticsManager::SendIdleBusinessUpgraded(Words businessName, int businessLevel)
{
    Log::Info("AnalyticsManager SendBusinessUpgraded");
    // The level stays a number here, unlike the milestones above.
    TellPlatforms([&](AnalyticsPlatform& platform) { platform.SendIdleBusinessUpgraded(businessName, businessLevel); });
}

void AnalyticsManager::SendIdleUnlockItem(Words source, Words itemType, Words itemName, Words subsource, Words details)
{
    // The log puts subsource second, while the platforms get it fourth, after the item's type and
    // name; do not copy the order from one to the other.
    Log::Info("AnalyticsManager SendIdleUnlockItem for [{}, {}, {}, {}, {}]", source, subsource, itemType, itemName,
              details);
    TellPlatforms([&](AnalyticsPlatform& platform)
                  { platform.SendIdleUnlockItem(source, itemType, itemName, subsource, details); });
}

void AnalyticsManager::SendSyncId(Words source, Words subsource)
{
    Log::Info("AnalyticsManager SendSyncID");
    TellPlatforms([&](AnalyticsPlatform& platform) { platform.SendSyncId(source, subsource); });
}

void AnalyticsManager::SendCollectionComplete(Words analyticName, Words source, Words subsource)
{
    Log::Info("AnalyticsManager SendCollectionComplete for {}", analyticName);
    TellPlatforms([&](AnalyticsPlatform& platform)
                  { platform.SendCollectionComplete(analyticName, source, subsource); });
}

void AnalyticsManager::SendEarnCollectionCompletionReward(Words currencyName, Words source, Words subsource,
                                                          Words details)
{
    Log::Info("AnalyticsManager SendEarnCollectionCompletionReward for [{}, {}, {}, {}]", currencyName, source,
              subsource, details);
    TellPlatforms([&](AnalyticsPlatform& platform)
                  { platform.SendEarnCollectionCompletionReward(currencyName, source, subsource, details); });
}

void AnalyticsManager::SendSwitchArea(Words source, Words subsource)
{
    Log::Info("AnalyticsManager SendSwitchArea for {}, {}", source, subsource);
    TellPlatforms([&](AnalyticsPlatform& platform) { platform.SendSwitchArea(source, subsource); });
}

void AnalyticsManager::SendLevelsAttempt(const LevelsAttemptAnalyticPayload& payload)
{
    // No log line is written for this report, so the log does not show that it was sent.
    TellPlatforms([&](AnalyticsPlatform& platform) { platform.SendLevelsAttempt(payload); });
}

// Many neighbouring parameters have the same type, so the compiler does not catch two that are
// swapped; their order must match the platform's method. Nothing is logged, which keeps the
// transaction id and the token out of the log.
void AnalyticsManager::SendIAPPurchaseEvent(Words itemType, Words itemName, int itemAmount, float revenue,
                                            Words currency, Words transactionId, Words token, bool isGross,
                                            Words source, Words subsource, Words details, Words promouid, Words city,
                                            Words region, Words country)
{
    TellPlatforms(
        [&](AnalyticsPlatform& platform)
        {
            platform.SendIAPPurchaseEvent(itemType, itemName, itemAmount, revenue, currency, transactionId, token,
                                          isGross, source, subsource, details, promouid, city, region, country);
        });
}

// The list is shorter than for a completed purchase: promouid follows the transaction id directly,
// with no token between them, and the reason comes last.
void AnalyticsManager::SendIAPPurchaseFailedEvent(Words itemType, Words itemName, int itemAmount, float revenue,
                                                  Words currency, Words transactionId, Words promouid,
                                                  Words failureReason)
{
    TellPlatforms(
        [&](AnalyticsPlatform& platform)
        {
            platform.SendIAPPurchaseFailedEvent(itemType, itemName, itemAmount, revenue, currency, transactionId,
                                                promouid, failureReason);
        });
}

void AnalyticsManager::SendRAFRewardedEvent(Words referrerId)
{
    TellPlatforms([&](AnalyticsPlatform& platform) { platform.SendRAFRewardedEvent(referrerId); });
}

// The platform's name is read at once, so null is not allowed. There is no test for duplicates: a
// platform registered twice gets each report twice.
void AnalyticsManager::RegisterPlatform(AnalyticsPlatform* platform)
{
    Log::Info("Registering analytics platform: {}", platform->GetObject().Name);
    _platforms.push_back(platform);
}

std::string AnalyticsManager::GetAnalyticSceneName() const
{
    // Without a resolver the scene has an empty name, whereas a type below keeps its own, so only
    // callers of this one must expect an empty text for that reason.
    return _contextResolver ? _contextResolver->GetSceneAnalyticName() : "";
}

std::string AnalyticsManager::GetAnalyticNameFromType(const std::string& type) const
{
    return _contextResolver ? _contextResolver->GetAnalyticNameFromType(type) : type;
}

void AnalyticsManager::OnCreated()
{
    // Set without a look at an earlier value, so the manager created last is the one found through
    // Instance.
    Instance = this;
    GetObject().MakePersistent();
}
}
