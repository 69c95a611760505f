#pragma once

#include "BubbleTypes.h"
#include "ShotPath.h"
#include "engine/world/Template.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"
#include "game/levelkit/goals/LevelGoals.h"

namespace BubblePop
{
struct DifficultyLevelDescription
{
    LevelDifficulty Difficulty = LevelDifficulty::EASY;
    int CoinReward = 0;

    FIELDS(Difficulty, CoinReward)
};

struct BubblePopGameSettings
{
    float ShooterCastRadius = ShotPath::Radius;
    std::vector<DifficultyLevelDescription> DifficultyLevelDescriptions;
    ::GoalImages GoalImages;
    int BoosterMovesToAdd = 0;
    int BoosterBubbleSwapCount = 0;
    int DefaultCoinsEarned = 0;
    Asset<Template> InGameSettingsPrefab;

    // The first one of that difficulty; none when there is none.
    const DifficultyLevelDescription* GetLevelDifficulty(LevelDifficulty difficulty) const
    {
        const auto found =
            std::ranges::find(DifficultyLevelDescriptions, difficulty, &DifficultyLevelDescription::Difficulty);
        return found == DifficultyLevelDescriptions.end() ? nullptr : &*found;
    }

    FIELDS(ShooterCastRadius, DifficultyLevelDescriptions, GoalImages, BoosterMovesToAdd, BoosterBubbleSwapCount,
           DefaultCoinsEarned, InGameSettingsPrefab)
};
}

SETTINGS_ASSET(BubblePop::BubblePopGameSettings)
