#pragma once

#include "AnalyticsPayloads.h"

// Every kind of report: its name, its parameters, and the same as arguments. The hub and its platforms are
// made from this.

namespace Common
{
using Words = const std::string&;
}

// These go out as they came in.
#define FORWARDED_REPORTS(REPORT)                                                                                      \
    REPORT(SendTutorialComplete, (Words gameMode, int levelIndex, Words tutorialName),                                 \
           (gameMode, levelIndex, tutorialName))                                                                       \
    REPORT(SendLevelComplete, (Words gameMode, int levelIndex), (gameMode, levelIndex))                                \
    REPORT(SendLevelLost, (Words gameMode, int levelIndex), (gameMode, levelIndex))                                    \
    REPORT(SendLevelStart, (Words gameMode, int levelIndex, int winStreak), (gameMode, levelIndex, winStreak))         \
    REPORT(SendLevelContinue, (Words gameMode, int levelIndex), (gameMode, levelIndex))                                \
    REPORT(SendLevelContinueDialogShown, (Words gameMode, int levelIndex), (gameMode, levelIndex))                     \
    REPORT(SendLevelRetry, (Words gameMode, int levelIndex), (gameMode, levelIndex))                                   \
    REPORT(SendLevelExit, (Words gameMode, int levelIndex), (gameMode, levelIndex))                                    \
    REPORT(SendEarnVirtualCurrency, (Words product, Words currencyName, int amount, int balance, Words source),        \
           (product, currencyName, amount, balance, source))                                                           \
    REPORT(SendEarnVirtualCurrency, (const CurrencyAnalyticPayload& payload), (payload))                               \
    REPORT(SendSpendVirtualCurrency, (Words product, Words currencyName, int amount, int balance, Words source),       \
           (product, currencyName, amount, balance, source))                                                           \
    REPORT(SendSpendVirtualCurrency, (const CurrencyAnalyticPayload& payload), (payload))                              \
    REPORT(SendInstall,                                                                                                \
           (Words type, Words source, Words subSource, Words creativeId, Words advertisingId, Words city,              \
            Words region, Words attributionId),                                                                        \
           (type, source, subSource, creativeId, advertisingId, city, region, attributionId))                          \
    REPORT(SendLaunch, (), ())                                                                                         \
    REPORT(SendSessionBegin, (), ())                                                                                   \
    REPORT(SendSessionEnd, (double time), (time))                                                                      \
    REPORT(SendLocationSwitch, (Words newLocationName, int newLocationIndex), (newLocationName, newLocationIndex))     \
    REPORT(SendMoneyPurchaseSuccess,                                                                                   \
           (Words source, Words product, int quantity, float localizedPrice, Words currencyCode, Words transationID),  \
           (source, product, quantity, localizedPrice, currencyCode, transationID))                                    \
    REPORT(SendMoneyPurchaseFailed,                                                                                    \
           (Words product, int quantity, float localizedPrice, Words currencyCode, Words reason),                      \
           (product, quantity, localizedPrice, currencyCode, reason))                                                  \
    REPORT(SendOutOfLives, (Words gameMode, int levelIndex), (gameMode, levelIndex))                                   \
    REPORT(SendLifeLost, (Words gameMode, int levelIndex, int livesRemaining), (gameMode, levelIndex, livesRemaining)) \
    REPORT(SendAbTestInfo, (Words testName, Words testGroup), (testName, testGroup))                                   \
    REPORT(SendAbTestExecutionInfo, (Words testName, Words testGroup), (testName, testGroup))                          \
    REPORT(SendIdlePurchase, (Words purchaseName, Words subsource), (purchaseName, subsource))                         \
    REPORT(SendIdleRewardCollected, (Words reward, int quantity), (reward, quantity))                                  \
    REPORT(SendCrashReport, (Words data, int restart_count), (data, restart_count))                                    \
    REPORT(SendPromoEventSeen, (Words PromoID, Words EventID, bool FirstView, Words Param),                            \
           (PromoID, EventID, FirstView, Param))                                                                       \
    REPORT(SendLeaderboardEventComplete, (Words source, Words rewardTier, Words leaderboardStanding),                  \
           (source, rewardTier, leaderboardStanding))                                                                  \
    REPORT(SendLeaderboardPrizesCollected, (Words source, Words subsource), (source, subsource))                       \
    REPORT(SendEventSeasonPassStart, (Words source), (source))                                                         \
    REPORT(SendEventEventComplete, (Words source), (source))                                                           \
    REPORT(SendVideoAd_Start, (Words source, Words adType, Words AdSubsource, Words details),                          \
           (source, adType, AdSubsource, details))                                                                     \
    REPORT(SendVideoAd_Complete, (Words source, Words adType, Words AdSubsource, Words details),                       \
           (source, adType, AdSubsource, details))                                                                     \
    REPORT(SendVideoAd_Failed, (Words source, Words adType, Words AdSubsource, Words details),                         \
           (source, adType, AdSubsource, details))                                                                     \
    REPORT(SendVideoAd_Error, (Words source, Words adType, Words AdSubsource, Words details),                          \
           (source, adType, AdSubsource, details))                                                                     \
    REPORT(SendVideoAd_Unavalible, (Words source, Words adType, Words AdSubsource, Words details),                     \
           (source, adType, AdSubsource, details))                                                                     \
    REPORT(SendGainPowerup, (Words source, Words powerupName, int quantityGained, int totalPowerups),                  \
           (source, powerupName, quantityGained, totalPowerups))                                                       \
    REPORT(SendUsePowerup, (Words source, Words powerupName, int quantityUsed, int totalPowerups),                     \
           (source, powerupName, quantityUsed, totalPowerups))                                                         \
    REPORT(SendGainBooster, (Words source, Words boosterName, int quantityGained, int totalBoosters),                  \
           (source, boosterName, quantityGained, totalBoosters))                                                       \
    REPORT(SendUseBooster, (Words source, Words boosterName, int quantityUsed, int totalBoosters),                     \
           (source, boosterName, quantityUsed, totalBoosters))                                                         \
    REPORT(SendNakamaReport, (Words message, Words additionalData), (message, additionalData))                         \
    REPORT(SendMenuButtonClicked, (Words source, Words subsource, Words details), (source, subsource, details))

// The hub has its own form of these.
#define SHAPED_REPORTS(REPORT)                                                                                         \
    REPORT(SendEventTutorialStep,                                                                                      \
           (Words gameMode, int levelIndex, Words tutorialName, int tutorialStageIndex, bool starting),                \
           (gameMode, levelIndex, tutorialName, tutorialStageIndex, starting))                                         \
    REPORT(SendFTUEComplete, (), ())                                                                                   \
    REPORT(SendReset, (Words source), (source))                                                                        \
    REPORT(SendIdleBusinessUpgraded, (Words businessName, int businessLevel), (businessName, businessLevel))           \
    REPORT(SendEventSeasonMilestoneComplete, (Words source, Words subsource, Words isPremium),                         \
           (source, subsource, isPremium))                                                                             \
    REPORT(SendEventSeasonPassComplete, (Words source, Words subsource), (source, subsource))                          \
    REPORT(SendEventSeasonPassOpen, (Words source, Words subsource), (source, subsource))                              \
    REPORT(SendEventEventMilestoneComplete, (Words source, Words subsource), (source, subsource))                      \
    REPORT(SendFirstIapStoreVisit, (Words ViewLocation), (ViewLocation))                                               \
    REPORT(SendSwitchArea, (Words source, Words subsource), (source, subsource))                                       \
    REPORT(SendSweepstakesEntry, (Words sweepstakes_id, Words user_info), (sweepstakes_id, user_info))                 \
    REPORT(SendSyncId, (Words source, Words subsource), (source, subsource))                                           \
    REPORT(SendCollectionComplete, (Words analyticName, Words source, Words subsource),                                \
           (analyticName, source, subsource))                                                                          \
    REPORT(SendEarnCollectionCompletionReward, (Words currencyName, Words source, Words subsource, Words details),     \
           (currencyName, source, subsource, details))                                                                 \
    REPORT(SendIdleUnlockItem, (Words source, Words itemType, Words itemName, Words subsource, Words details),         \
           (source, itemType, itemName, subsource, details))                                                           \
    REPORT(SendLevelsAttempt, (const LevelsAttemptAnalyticPayload& payload), (payload))                                \
    REPORT(SendIAPPurchaseEvent,                                                                                       \
           (Words itemType, Words itemName, int itemAmount, float revenue, Words currency, Words transactionId,        \
            Words token, bool isGross, Words source, Words subsource, Words details, Words promouid, Words city,       \
            Words region, Words country),                                                                              \
           (itemType, itemName, itemAmount, revenue, currency, transactionId, token, isGross, source, subsource,       \
            details, promouid, city, region, country))                                                                 \
    REPORT(SendIAPPurchaseFailedEvent,                                                                                 \
           (Words itemType, Words itemName, int itemAmount, float revenue, Words currency, Words transactionId,        \
            Words promouid, Words failureReason),                                                                      \
           (itemType, itemName, itemAmount, revenue, currency, transactionId, promouid, failureReason))                \
    REPORT(SendRAFRewardedEvent, (Words referrerId), (referrerId))
