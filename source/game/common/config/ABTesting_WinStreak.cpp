#include "ABTesting_WinStreak.h"

#include "engine/Json.h"
#include "services/RemoteConfig.h"

REGISTER_COMPONENT(ABTesting_WinStreak)

void ABTesting_WinStreak::MarkForRefresh()
{
    if (CurrentABTesting_WinStreakInstance)
        CurrentABTesting_WinStreakInstance->RefreshConfigData = true;
}

void ABTesting_WinStreak::UpdateTest()
{
    if (RefreshConfigData)
        GetUseWinStreakData();
}

void ABTesting_WinStreak::GetUseWinStreakData()
{
    RefreshConfigData = false;
    WinStreakOverrideData.reset();
    WinStreakOverrideInfo info;
    if (!Json::Read(RemoteConfig::GetText("UseWinStreak", "{}"), info))
        return;
    WinStreakOverrideData = info;
    SendAB_Analytic(&info);
}

bool ABTesting_WinStreak::UseWinStreak(bool currentValue)
{
    const ABTesting_WinStreak* reader = CurrentABTesting_WinStreakInstance;
    if (!reader || !reader->WinStreakOverrideData)
        return currentValue;
    SendAB_AnalyticExecution(Maybe(reader->WinStreakOverrideData));
    return reader->WinStreakOverrideData->use_win_streak;
}

void ABTesting_WinStreak::OnCreated()
{
    Register(*this, CurrentABTesting_WinStreakInstance);
}
