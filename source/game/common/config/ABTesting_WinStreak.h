#pragma once

#include "ABTesting_Base.h"

struct WinStreakOverrideInfo : ABTesting_Base::ABTestCommonInfo
{
    bool use_win_streak = true;
    FIELDS_OF(ABTestCommonInfo, use_win_streak)
};

// Switches the bonus for levels won in a row from afar.
class ABTesting_WinStreak : public ABTesting_Base
{
public:
    static inline Ref<ABTesting_WinStreak> CurrentABTesting_WinStreakInstance;
    bool RefreshConfigData = false;
    std::optional<WinStreakOverrideInfo> WinStreakOverrideData;

    static void MarkForRefresh();
    static bool UseWinStreak(bool currentValue);

    void UpdateTest() override;
    void OnCreated() override;

private:
    void GetUseWinStreakData();
};
