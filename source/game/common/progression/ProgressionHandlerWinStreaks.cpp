/*
 * Keeps two win streaks for Match3 play, one for bonuses and one total. SetAndCacheWinStreaks
 * remembers both and stores zeros, so a level that is never finished costs the streak. Afterwards
 * either RestoreWinStreaks puts the remembered values back or SetWinStreaks stores the outcome;
 * both depend on the cache having been filled first.
 */
#include "ProgressionHandler.h"

#include "StatDescriptions.h"
#include "engine/device/Preferences.h"

namespace Common
{
namespace Stats = StatDescriptions;

int ProgressionHandler::GetBonusWinStreak() const
{
    return GetInt(Stats::BONUS_WIN_STREAK, 0);
}

int ProgressionHandler::GetTotalWinStreak() const
{
    // Players from before the total was kept begin with their bonus streak.
    if (!Preferences::Has(Stats::TOTAL_WIN_STREAK) && GetBonusWinStreak() > 0)
        SetInt(Stats::TOTAL_WIN_STREAK, GetBonusWinStreak());
    return GetInt(Stats::TOTAL_WIN_STREAK, 0);
}

void ProgressionHandler::SetAndCacheWinStreaks()
{
    if (!IsPlayingMatch3())
        return;
    // Must precede the zeros. Reading the total may also seed it from the bonus streak, which
    // would be lost by then.
    ResetCachedWinStreaks();
    SetInt(Stats::BONUS_WIN_STREAK, 0);
    SetInt(Stats::TOTAL_WIN_STREAK, 0);
}

void ProgressionHandler::RestoreWinStreaks()
{
    if (!IsPlayingMatch3())
        return;
    SetInt(Stats::BONUS_WIN_STREAK, _tempCachedBonusWinStreak);
    SetInt(Stats::TOTAL_WIN_STREAK, _tempCachedTotalWinStreak);
}

void ProgressionHandler::ResetCachedWinStreaks()
{
    _tempCachedBonusWinStreak = GetBonusWinStreak();
    _tempCachedTotalWinStreak = GetTotalWinStreak();
}

void ProgressionHandler::SetWinStreaks(bool didWin)
{
    if (!IsPlayingMatch3())
        return;
    // Counts from the cache because the stored streak is already 0: a cached 4 becomes 5 on a win.
    // The cache itself stays at 4, so a repeated call doesn't count the win twice.
    const int bonus = didWin ? _tempCachedBonusWinStreak + 1 : 0;
    SetInt(Stats::BONUS_WIN_STREAK, IsBonusWinStreakLocked(false) ? 1 : bonus);
    SetInt(Stats::TOTAL_WIN_STREAK, didWin ? _tempCachedTotalWinStreak + 1 : 0);
}
}
