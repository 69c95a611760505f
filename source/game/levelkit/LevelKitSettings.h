#pragma once

#include "engine/world/Template.h"
#include "game/levelkit/goals/LevelGoals.h"

#include <algorithm>

// What the settings of the modes on the level kit have in common. Each row says what a level of one difficulty brings.
template <class Row>
struct LevelKitSettings
{
    std::vector<Row> DifficultyLevelDescriptions;
    ::GoalImages GoalImages;
    Asset<Template> InGameSettingsPrefab;

    // By the first row of that difficulty; none without one.
    int GetCoinReward(decltype(Row::Difficulty) difficulty) const
    {
        const auto found = std::ranges::find(DifficultyLevelDescriptions, difficulty, &Row::Difficulty);
        return found == DifficultyLevelDescriptions.end() ? 0 : found->CoinReward;
    }

    FIELDS(DifficultyLevelDescriptions, GoalImages, InGameSettingsPrefab)
};
