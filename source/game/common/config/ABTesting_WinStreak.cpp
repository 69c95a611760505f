/*
 * Lets a remote record decide whether the win streak is used. RefreshConfig reads the record and
 * reports its test group; UseWinStreak returns the record's choice, or the caller's value when
 * there is none.
 */
#include "ABTesting_WinStreak.h"

#include "engine/core/Json.h"
#include "services/RemoteConfig.h"

REGISTER_COMPONENT(ABTesting_WinStreak)

void ABTesting_WinStreak::RefreshConfig()
{
    // Cleared first, so an unreadable text ends an earlier override instead of keeping it.
    WinStreakOverrideData.reset();
    WinStreakOverrideInfo info;
    if (!Json::Read(RemoteConfig::GetText("UseWinStreak", "{}"), info))
        return;
    WinStreakOverrideData = info;
    SendAB_Analytic(&info);
}

bool ABTesting_WinStreak::UseWinStreak(bool currentValue)
{
    const ABTesting_WinStreak* reader = Instance;
    if (!reader || !reader->WinStreakOverrideData)
        return currentValue;
    // Sent on every call that finds a record, so ask only where the answer is put to use.
    SendAB_AnalyticExecution(Maybe(reader->WinStreakOverrideData));
    return reader->WinStreakOverrideData->use_win_streak;
}
