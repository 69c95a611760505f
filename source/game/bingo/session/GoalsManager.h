#pragma once

#include "game/levelkit/goals/LevelGoals.h"

#include "engine/world/Component.h"

namespace Bingo
{
// The goals of the running level, and the counts in its tally that they are read from.
class GoalsManager : public Component
{
public:
    enum class GoalTypes
    {
        NONE,
        BINGOS,
        BOARD_CLEARS,
        TILES_MATCHED,
        SPECIAL_TILES_MATCHED,
        SCORE,
        CRATES
    };

    static inline Ref<GoalsManager> Instance;

    void Init(const LevelGoals& goals) { _goals = goals; }
    bool AreAllGoalsComplete() const { return _goals.IsComplete(); }

    static void Count(GoalTypes goal);
    static void AddScore(int points); // never falls below zero

    void OnCreated() override { Instance = this; }

private:
    LevelGoals _goals;

    FIELDS()
};
NAMES(GoalsManager::GoalTypes, NONE, BINGOS, BOARD_CLEARS, TILES_MATCHED, SPECIAL_TILES_MATCHED, SCORE, CRATES)
}
