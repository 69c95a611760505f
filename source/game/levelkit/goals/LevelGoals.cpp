#include "LevelGoals.h"

#include "game/common/progression/InGameStats.h"
#include "game/common/progression/StatDescriptions.h"

#include <cctype>

namespace
{
const std::string ScoreKey = "SCORE";

std::string ToUpper(std::string text)
{
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return text;
}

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
    return ToUpper(Goal) == ScoreKey;
}

int LevelGoal::GetCompletedCount() const
{
    return GetTally(IsCoins() ? Goal : IsScore() ? ScoreKey : GoalUtils::GetStatsKey(Goal));
}

int LevelGoal::GetRemainingCount() const
{
    return IsCoins() ? GetCompletedCount() : std::max(Threshold - GetCompletedCount(), 0);
}

bool LevelGoal::IsComplete() const
{
    return GetRemainingCount() == 0;
}

std::string GoalUtils::GetStatsKey(const std::string& goal)
{
    return "GOAL_" + ToUpper(goal);
}

Asset<Picture> GoalImages::GetSprite(const std::string& goalName) const
{
    for (const GoalImage& image : Images)
        if (ToUpper(image.GoalName) == ToUpper(goalName))
            return image.Sprite;
    return {};
}

bool GoalImages::UsesFullUI(const std::string& goalName) const
{
    return std::ranges::any_of(Images, [name = ToUpper(goalName)](const GoalImage& image)
                               { return image.UseFullUI && ToUpper(image.GoalName) == name; });
}
