/*
 * Keeps an optional remote config and lets static questions read it through the one instance, so
 * callers need no null check of their own.
 */
#pragma once

#include "Match3WinStreakRewards.h"

#include "game/common/config/RemoteReader.h"

namespace Match3
{
// Changes the gifts of the win streak, and how it is shown, from afar.
class Match3WinStreakABTest : public RemoteReader<Match3WinStreakABTest>
{
public:
    static constexpr const char* KEY = "Match3WinStreak";

    struct Match3WinStreakConfig : ABTestCommonInfo
    {
        bool use_alternate_system = false;
        // Absent and empty differ: AtMaxStreak answers false when it is absent, while
        // AdjustWinStreakRewards keeps the defaults in both cases.
        std::optional<std::vector<Match3WinStreakRewards>> rewards;
        FIELDS_OF(ABTestCommonInfo, use_alternate_system, rewards)
    };

    // All answer without an instance too.
    static bool HasConfig() { return Instance && Instance->_config; }
    static bool UseAlternateSystem() { return HasConfig() && Instance->_config->use_alternate_system; }
    static bool AtMaxStreak();
    // Needs both the alternate system and a streak at least as long as the remote list; the
    // default rewards don't count here.
    static bool MultiplierActive() { return UseAlternateSystem() && AtMaxStreak(); }
    static std::vector<Match3WinStreakRewards>
    AdjustWinStreakRewards(const std::vector<Match3WinStreakRewards>& defaultRewards);
    void NotifyGameContinued();

    void RefreshConfig() override;
    void OnCreated() override;

private:
    std::optional<Match3WinStreakConfig> _config;

    Routine TellEvents();

    FIELDS()
};
}
