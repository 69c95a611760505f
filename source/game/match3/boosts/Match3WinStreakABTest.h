#pragma once

#include "Match3WinStreakRewards.h"

#include "game/common/config/ABTesting_Base.h"

namespace Match3
{
// Changes the gifts of the win streak, and how it is shown, from afar.
class Match3WinStreakABTest : public ABTesting_Base
{
public:
    static constexpr const char* KEY = "Match3WinStreak";

    struct Match3WinStreakConfig : ABTestCommonInfo
    {
        bool use_alternate_system = false;
        std::optional<std::vector<Match3WinStreakRewards>> rewards;
        FIELDS_OF(ABTestCommonInfo, use_alternate_system, rewards)
    };

    static inline Ref<Match3WinStreakABTest> Instance;

    // All answer without an instance too.
    static bool HasConfig() { return Instance && Instance->_config; }
    static bool UseAlternateSystem() { return HasConfig() && Instance->_config->use_alternate_system; }
    static bool AtMaxStreak();
    static bool MultiplierActive() { return UseAlternateSystem() && AtMaxStreak(); }
    static std::vector<Match3WinStreakRewards>
    AdjustWinStreakRewards(const std::vector<Match3WinStreakRewards>& defaultRewards);
    static void MarkForRefresh();
    void NotifyGameContinued();

    void UpdateTest() override;
    void OnCreated() override;

private:
    bool _refreshConfigData = false;
    std::optional<Match3WinStreakConfig> _config;

    void RefreshConfig();
    Routine TellEvents();

    FIELDS()
};
}
