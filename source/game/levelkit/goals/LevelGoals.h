#pragma once

#include "engine/drawing/Picture.h"

#include <algorithm>
#include <string>
#include <vector>

// What a level asks for. How far the player has come is never kept here, but read from the level's tally.
struct LevelGoal
{
    std::string Goal = "NONE";
    int Threshold = 10;

    int GetCompletedCount() const; // for a score: the score
    int GetRemainingCount() const; // of the coins: how many there are
    bool IsComplete() const;
    bool IsScore() const;
    bool IsCoins() const;

    FIELDS(Goal, Threshold)
};

struct LevelGoals
{
    std::vector<LevelGoal> Goals;

    bool IsComplete() const { return std::ranges::all_of(Goals, &LevelGoal::IsComplete); }

    FIELDS(Goals)
};

// Under which name a goal is counted in the level's tally.
class GoalUtils
{
public:
    static std::string GetStatsKey(const std::string& goal);
    template <class T>
    static std::string GetStatsKey(T goal) // by its name
    {
        return GetStatsKey(NameOf(goal));
    }
};

struct GoalImage
{
    std::string GoalName = "NONE";
    Asset<Picture> Sprite;
    bool UseFullUI = false; // alone in the bar, it takes all the room
    FIELDS(GoalName, Sprite, UseFullUI)
};

// The pictures of a mode's goals; upper and lower case are the same.
struct GoalImages
{
    std::vector<GoalImage> Images;

    Asset<Picture> GetSprite(const std::string& goalName) const; // an empty one for an unknown goal
    template <class T>
    Asset<Picture> GetSprite(T goal) const
    {
        return GetSprite(NameOf(goal));
    }

    bool UsesFullUI(const std::string& goalName) const;

    FIELDS(Images)
};

// A goal as a lost level shows it.
struct GoalDescription
{
    Asset<Picture> Sprite;
    bool IsComplete = false;
};

enum class DifficultyLevel
{
    EASY,
    MEDIUM,
    HARD
};
NAMES(DifficultyLevel, EASY, MEDIUM, HARD)

struct DifficultyLevelDescription
{
    DifficultyLevel Difficulty = DifficultyLevel::EASY;
    int CoinReward = 0; // for a won level
    FIELDS(Difficulty, CoinReward)
};
