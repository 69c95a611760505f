#pragma once

#include "RemoteReader.h"

struct WinStreakOverrideInfo : ABTesting_Base::ABTestCommonInfo
{
    bool use_win_streak = true;
    FIELDS_OF(ABTestCommonInfo, use_win_streak)
};

// Switches the bonus for levels won in a row from afar.
class ABTesting_WinStreak : public RemoteReader<ABTesting_WinStreak>
{
public:
    std::optional<WinStreakOverrideInfo> WinStreakOverrideData;

    static bool UseWinStreak(bool currentValue);

    void RefreshConfig() override;
};
