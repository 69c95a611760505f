/*
 * Works out how far a goal has come by reading the level's tally under a key that depends on the
 * kind of goal. Coins use their own name, a score uses one fixed key, and the rest get a prefix.
 */
#include "LevelGoals.h"

#include "game/common/progression/InGameStats.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/utilities/Utilities.h"

namespace
{
const std::string ScoreKey = "SCORE";

// Without InGameStats, or for a key that was never counted, the tally is 0.
int GetTally(const std::string& key)
{
    return Common::InGameStats::Instance ? Common::InGameStats::Instance->StatsCache.Get(key, 0) : 0;
}
}

bool LevelGoal::IsCoins() const
{
    return Goal == Common::StatDescriptions::NUM_COINS;
}

bool LevelGoal::IsScore() const
{
    return Utilities::ToUpper(Goal) == ScoreKey;
}

int LevelGoal::GetCompletedCount() const
{
    return GetTally(IsCoins() ? Goal : IsScore() ? ScoreKey : GoalUtils::GetStatsKey(Goal));
}

int LevelGoal::GetRemainingCount() const
{
    // Collecting more than was asked for leaves 0: with a threshold of 10 and 12 collected, the
    // difference of -2 is raised to 0.
    return IsCoins() ? GetCompletedCount() : std::max(Threshold - GetCompletedCount(), 0);
}

bool LevelGoal::IsComplete() const
{
    return GetRemainingCount() == 0;
}

std::string GoalUtils::GetStatsKey(const std::string& goal)
{
    // A goal "red" is counted under "GOAL_RED", however its name is written in the level.
    return "GOAL_" + Utilities::ToUpper(goal);
}

Asset<Picture> GoalImages::GetSprite(const std::string& goalName) const
{
    // If a name occurs twice, the first picture is taken.
    for (const GoalImage& image : Images)
        if (Utilities::ToUpper(image.GoalName) == Utilities::ToUpper(goalName))
            return image.Sprite;
    return {};
}

bool GoalImages::UsesFullUI(const std::string& goalName) const
{
    return std::ranges::any_of(Images, [name = Utilities::ToUpper(goalName)](const GoalImage& image)
                               { return image.UseFullUI && Utilities::ToUpper(image.GoalName) == name; });
}
