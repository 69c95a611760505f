/*
 * Turns the tally of a finished level into saved progress. HandleProgression learns from the tally
 * whether the level was won, marks the win as counted, then moves the level counts, the meta
 * progression and the jam session before it waits for the leaderboard and the cloud. The order
 * matters, because UpdateJamSession looks at level counts that UpdateLevelsCompleted has just
 * raised. The state of areas and of the jam session lives in stored values that read as 0 until
 * they are first written.
 */
#include "ZQTProgressionHandler.h"

#include "StatDescriptions.h"
#include "ZQTEventDataController.h"
#include "game/common/analytics/AnalyticsManager.h"
#include "game/common/cloud/CloudServiceHandler.h"
#include "game/common/config/ABTesting_WinStreak.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/loyalty/sweepstakes/SweepstakesRegistrar.h"
#include "game/match3/session/Match3GameSettings.h"

#include <algorithm>
#include <numeric>

namespace
{
// Without a stats object or an entry for the key the answer is 0, which callers read as "not won"
// or "not counted yet".
int GetTally(const std::string& key)
{
    return Common::InGameStats::Instance ? Common::InGameStats::Instance->StatsCache.Get(key, 0) : 0;
}
}

void ZQTProgressionHandler::OnCreated()
{
    Common::ProgressionHandler::OnCreated();
    // Checked after the base call, so that only the object that is then the shared instance
    // becomes ZQTInstance. A second copy can't take the reference over.
    if (Exists() && Instance() == this)
        ZQTInstance = this;
}

// After a level

Task<> ZQTProgressionHandler::HandleProgression()
{
    const bool hasWon = WasGameWon();
    // The mark lives in the same tally as the win, so a second call for the same level ends here
    // and the win isn't added twice.
    if (hasWon && GetTally(Common::StatDescriptions::WIN_IS_COUNTED))
        co_return;
    // No null check is needed: a win can only be read from an existing stats object. The mark is
    // set before the first wait, so a call that arrives while this one is suspended already sees
    // it.
    if (hasWon)
        Common::InGameStats::Instance->StatsCache.Set(Common::StatDescriptions::WIN_IS_COUNTED, 1);
    ReportWin();
    if (hasWon)
        SweepstakesRegistrar::SendAllSweepstakesEntries();
    const bool leadsOn = IsPlayingMatch3();
    // Taken before the counts move, so it describes the level just played. After the last regular
    // level it is still false here, while the same question inside UpdateJamSession is already
    // answered with the raised count.
    const bool inRandom = leadsOn && IsInRandomMode(StatDescriptions::GAME_MODE);
    // A random match-3 level must not raise the match-3 count. Other modes still add their own
    // tally.
    for (const std::string& mode : _gameModes)
        if (mode != StatDescriptions::GAME_MODE || !inRandom)
            UpdateLevelsCompleted(mode);
    if (inRandom)
        UpdateEndOfContentMetaProgression();
    else
        UpdateMetaProgression();
    // Before the first wait: the main menu may clear the level's tally while the server answers.
    if (leadsOn)
        UpdateJamSession(!inRandom);

    // A random level leaves the match-3 count as it was, so there is no new score to post.
    if (leadsOn && !inRandom)
        co_await PostScore();
    co_await SavePlayerToCloud();
}

// A lost level may still be continued: whoever declines that reports it. A promised win has no mode any more.
void ZQTProgressionHandler::ReportWin()
{
    if (!WasGameWon())
        return;
    // The name of the last mode stands in when no mode object is left to send its own analytics.
    const std::string last = GetLastGameMode();
    if (CoreKit::GameModeInterface* mode = CoreKit::GameModeRuntimeManager::PeekMode())
        mode->SendLevelCompleteAnalytics();
    else if (Common::AnalyticsManager::Instance)
        Common::AnalyticsManager::Instance->SendLevelComplete(last, CoreKit::GameModeInterface::GetCurrentLevel(last));
}

Task<> ZQTProgressionHandler::PostScore()
{
    // The score is one more than the levels completed. HandleProgression has already added the
    // win, so a player who goes from 41 to 42 completed levels posts 43.
    const int score = GetLevelsCompleted(StatDescriptions::GAME_MODE) + 1;
    Common::CloudServiceHandler* cloud = Common::CloudServiceHandler::Instance;
    if (!cloud || !cloud->LeaderboardService)
        co_return;
    try
    {
        co_await cloud->LeaderboardService->UpdateLeaderboardAsync(StatDescriptions::GLOBAL_LEADERBOARD, score);
    }
    catch (const std::exception& error)
    {
        // An std::exception from the service ends here as a warning, so HandleProgression still
        // goes on to save the player to the cloud.
        Log::Warning("The score was not posted: {}", error.what());
    }
}

bool ZQTProgressionHandler::WasGameWon()
{
    // One mode with a tally of exactly 1 is enough.
    return std::ranges::any_of(_gameModes, [](const auto& mode) { return GetTally(GetProgressKey(mode)) == 1; });
}

bool ZQTProgressionHandler::IsInRandomMode(const std::string& gameMode)
{
    return gameMode == StatDescriptions::GAME_MODE && Common::ProgressionHandler::IsInRandomMode(gameMode);
}

void ZQTProgressionHandler::UpdateLevelsCompleted(const std::string& gameMode)
{
    // The tally is the amount to add: 41 completed and a tally of 1 give 42, and a lost level with
    // a tally of 0 changes nothing.
    SetLevelsCompleted(gameMode, GetLevelsCompleted(gameMode) + GetTally(GetProgressKey(gameMode)));
}

bool ZQTProgressionHandler::HasLevelAvailable(const std::string& gameMode) const
{
    // BubblePop needs no level file. Other modes need one for the next level: with 41 completed,
    // level 42 must exist.
    return gameMode == "BubblePop" || Common::LoadLevelConfig::HasLevel(gameMode, GetLevelsCompleted(gameMode) + 1);
}

int ZQTProgressionHandler::GetTotalLevelsCompleted() const
{
    return std::accumulate(_gameModes.begin(), _gameModes.end(), 0,
                           [this](int sum, const std::string& mode) { return sum + GetLevelsCompleted(mode); });
}

// Win streaks

bool ZQTProgressionHandler::IsBonusWinStreakLocked(bool decrementLevelCheck)
{
    // Once switched off from afar, it stays off until the game starts again.
    UseWinStreaks = UseWinStreaks && ABTesting_WinStreak::UseWinStreak(true);
    if (!UseWinStreaks)
        return true;
    const auto* settings =
        Common::GameModeSettings::GetSettings<Match3::Match3GameSettings>(StatDescriptions::GAME_MODE);
    // By default this is the level about to be played; with decrementLevelCheck it is the last one
    // completed. If MinWinStreakLevel is 10 and 9 levels are completed, the first gives 10 and is
    // open, the second gives 9 and is locked. Missing settings lock it too.
    const int level = GetLevelsCompleted(StatDescriptions::GAME_MODE) + (decrementLevelCheck ? 0 : 1);
    return !settings || level < settings->MinWinStreakLevel;
}

// Areas

int ZQTProgressionHandler::GetCurrentArea() const
{
    return GetInt(Common::StatDescriptions::CURRENT_AREA_INDEX, 0);
}

int ZQTProgressionHandler::GetMaxAreas() const
{
    return _metaDescription ? _metaDescription->Count() : 0;
}

bool ZQTProgressionHandler::GetAreaRewardGiven(int areaIndex) const
{
    // Each area has its own key, the common prefix followed by its index. SetAreaRewardGiven must
    // build the same key, and its true must read back as 1.
    return GetInt(StatDescriptions::AREA_REWARD_GIVEN + std::to_string(areaIndex), 0) == 1;
}

bool ZQTProgressionHandler::GetCurrentAreaRewardGiven() const
{
    return GetAreaRewardGiven(GetCurrentArea());
}

void ZQTProgressionHandler::SetAreaRewardGiven(int areaIndex, bool isAreaComplete)
{
    SetBool(StatDescriptions::AREA_REWARD_GIVEN + std::to_string(areaIndex), isAreaComplete);
}

void ZQTProgressionHandler::SetCurrentAreaRewardGiven(bool isAreaComplete)
{
    SetAreaRewardGiven(GetCurrentArea(), isAreaComplete);
}

// The jam session

void ZQTProgressionHandler::UpdateJamSession(bool startingJamSession)
{
    // Asks for the mode anew, after the counts were updated. A won regular level passes only if it
    // was the last one, which is how a session starts; a loss never gets further.
    if (!WasGameWon() || !IsInRandomMode(StatDescriptions::GAME_MODE))
        return;
    if (startingJamSession)
    {
        SetStartedRandomMode(StatDescriptions::GAME_MODE, false);
        if (!IsJamSessionComplete()) // or else an update brought more levels, and the earlier box still waits
        {
            SetJamSessionPreviousLevelsCompleted(0);
            SetJamSessionLevelsCompleted(0);
        }
    }
    else
    {
        // The session count stops at the session's length, while the total of wins below goes on
        // rising. The previous count is left alone, so the dialog can still tell what it showed
        // last.
        SetJamSessionLevelsCompleted(GetJamSessionLevelsCompleted() + 1);
        SetJamSessionTotalLevelsWon(GetJamSessionTotalLevelsWon() + 1);
    }
    SetRandomLevel(StatDescriptions::GAME_MODE);
}

int ZQTProgressionHandler::GetJamSessionLength() const
{
    const ZQTEventDataController* events = ZQTEventDataController::Instance;
    const JamSessionScriptableObject* session = events ? events->JamSessionData() : nullptr;
    // Without event data the length comes from a default-constructed session, so there is always a
    // value to return.
    return (session ? *session : JamSessionScriptableObject{}).NumLevelsToComplete;
}

bool ZQTProgressionHandler::IsJamSessionComplete() const
{
    // A length of 0 never counts as complete; otherwise 0 levels out of 0 would already leave a
    // reward waiting.
    return GetJamSessionLength() > 0 && GetJamSessionLevelsCompleted() >= GetJamSessionLength();
}

int ZQTProgressionHandler::GetJamSessionLevelsCompleted() const
{
    return GetInt(StatDescriptions::JAM_SESSION_LEVELS_COMPLETED, 0);
}

void ZQTProgressionHandler::SetJamSessionLevelsCompleted(int levelsCompleted)
{
    // A value beyond the length is dropped, not clamped. With a length of 10, setting 11 leaves
    // the stored 10; if the length shrinks to 5 while 7 is stored, setting 8 leaves 7, which still
    // counts as complete.
    if (levelsCompleted <= GetJamSessionLength())
        SetInt(StatDescriptions::JAM_SESSION_LEVELS_COMPLETED, levelsCompleted);
}

int ZQTProgressionHandler::GetJamSessionPreviousLevelsCompleted() const
{
    return GetInt(StatDescriptions::PREVIOUS_JAM_SESSION_LEVELS_COMPLETED, 0);
}

void ZQTProgressionHandler::SetJamSessionPreviousLevelsCompleted(int levelsCompleted)
{
    SetInt(StatDescriptions::PREVIOUS_JAM_SESSION_LEVELS_COMPLETED, levelsCompleted);
}

int ZQTProgressionHandler::GetJamSessionTotalLevelsWon() const
{
    return GetInt(StatDescriptions::JAM_SESSION_TOTAL_LEVELS_WON, 0);
}

void ZQTProgressionHandler::SetJamSessionTotalLevelsWon(int levelsWon)
{
    SetInt(StatDescriptions::JAM_SESSION_TOTAL_LEVELS_WON, levelsWon);
}

void ZQTProgressionHandler::SaveEventProgress(const std::string& eventName, DateTime eventStartDateTime,
                                              const std::vector<std::string>& eventProgress)
{
    // The start date's text comes first and the entries follow it directly, in their order.
    // Nothing is put between them, and an empty list stores the date alone.
    SetString(eventName, std::accumulate(eventProgress.begin(), eventProgress.end(), eventStartDateTime.ToText()));
}

REGISTER_COMPONENT(ZQTProgressionHandler)
