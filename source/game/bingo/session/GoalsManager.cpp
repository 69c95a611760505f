/*
 * Adds goal counts and points to the level's statistics, doing nothing while those do not exist.
 */
#include "GoalsManager.h"

#include "game/common/progression/InGameStats.h"

REGISTER_COMPONENT(Bingo::GoalsManager)

namespace Bingo
{
void GoalsManager::Count(GoalTypes goal)
{
    if (Common::InGameStats::Instance)
        Common::InGameStats::Instance->StatsCache.Increment(GoalUtils::GetStatsKey(goal), 1);
}

void GoalsManager::AddScore(int points)
{
    if (!Common::InGameStats::Instance)
        return;
    Common::StatsCache& tally = Common::InGameStats::Instance->StatsCache;
    // The score never falls below zero: 30 with -50 gives 0.
    tally.Set("SCORE", std::max(tally.Get("SCORE", 0) + points, 0));
}
}
