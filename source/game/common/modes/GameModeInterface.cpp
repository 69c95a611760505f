/*
 * Ties a game mode's lifetime to GameModeRuntimeManager and sends the analytics of its levels. A
 * mode is pushed when created and popped when destroyed. Most events go through Report, which adds
 * the mode's name and current level; the start event also carries the win streak and is sent
 * directly. Without the progression or analytics object, events are dropped silently.
 */
#include "GameModeInterface.h"

#include "GameModeRuntimeManager.h"

#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"

using Common::AnalyticsManager;
using Common::InGameStats;
using Common::ProgressionHandler;

namespace CoreKit
{
namespace
{
const std::string ContinueSentKey = "LEVEL_CONTINUE_ANALYTICS_SENT";
}

void GameModeInterface::OnCreated()
{
    AwakenMode();
    if (InGameStats::Instance)
        InGameStats::Instance->BeginAttempt(GetGameName());
    // Pushed last: AwakenMode and BeginAttempt have then already run when others get this mode
    // from the manager.
    GameModeRuntimeManager::PushMode(this);
}

void GameModeInterface::OnDestroyed()
{
    GameModeRuntimeManager::PopMode(this);
}

void GameModeInterface::RequestQuitToMenu()
{
    GameModeRuntimeManager::ExitToMenu(this);
}

int GameModeInterface::GetCurrentLevel(const std::string& gameMode)
{
    if (!ProgressionHandler::Exists())
        return 1;
    ProgressionHandler& player = *ProgressionHandler::Instance();
    // The sign tells the two kinds of level apart: random level 7 is reported as -7, while 7
    // completed levels in normal play give 8.
    return player.IsInRandomMode(gameMode) ? -player.GetRandomLevel() : player.GetLevelsCompleted(gameMode) + 1;
}

void GameModeInterface::Report(void (AnalyticsManager::*send)(const std::string& gameMode, int levelIndex))
{
    if (!ProgressionHandler::Exists() || !AnalyticsManager::Instance)
        return;
    // The level is worked out at the moment of sending, so the order matters: with 4 completed it
    // is 5, but 6 once the win has been counted.
    const std::string name = GetGameName();
    (AnalyticsManager::Instance.Get()->*send)(name, GetCurrentLevel(name));
}

void GameModeInterface::SendLevelStartAnalytics()
{
    // Checked here as well, since this event doesn't pass through Report.
    if (!ProgressionHandler::Exists() || !AnalyticsManager::Instance)
        return;
    const std::string name = GetGameName();
    ProgressionHandler& player = *ProgressionHandler::Instance();
    // A running level of match-3 has set the streak aside: see SetAndCacheWinStreaks.
    const int winStreak = player.IsPlayingMatch3() ? player.GetTempCachedBonusWinStreak() : player.GetBonusWinStreak();
    AnalyticsManager::Instance->SendLevelStart(name, GetCurrentLevel(name), winStreak);
}

void GameModeInterface::SendLevelCompleteAnalytics()
{
    Report(&AnalyticsManager::SendLevelComplete);
}

void GameModeInterface::SendLevelLostAnalytics()
{
    Report(&AnalyticsManager::SendLevelLost);
}

void GameModeInterface::SendLevelContinueDialogShownAnalytics()
{
    if (!ProgressionHandler::Exists() || !InGameStats::Instance)
        return;
    Common::StatsCache& level = InGameStats::Instance->StatsCache;
    // The mark stands in the shared cache of InGameStats, not in this mode, and while it is there
    // a dialog shown again sends nothing. Without InGameStats repeats couldn't be told apart, so
    // nothing is sent.
    if (level.Get(ContinueSentKey, false))
        return;
    level.Set(ContinueSentKey, true);
    Report(&AnalyticsManager::SendLevelContinueDialogShown);
}

void GameModeInterface::SendLevelContinuedAnalytics()
{
    Report(&AnalyticsManager::SendLevelContinue);
}

void GameModeInterface::SendLevelRetryAnalytics()
{
    Report(&AnalyticsManager::SendLevelRetry);
}

void GameModeInterface::SendLevelQuitAnalytics()
{
    Report(&AnalyticsManager::SendLevelExit);
}
}
