/*
 * Gathers the numbers the bubble game is tuned by: a coin reward for each difficulty, and values
 * for the shooter, the boosters and the coins.
 */
#pragma once

#include "BubbleTypes.h"
#include "ShotPath.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"
#include "game/levelkit/LevelKitSettings.h"

namespace BubblePop
{
struct DifficultyLevelDescription
{
    LevelDifficulty Difficulty = LevelDifficulty::EASY;
    int CoinReward = 0;

    FIELDS(Difficulty, CoinReward)
};

struct BubblePopGameSettings : LevelKitSettings<DifficultyLevelDescription>
{
    /* Begins as the shot path's own radius, so that both agree by default. */
    float ShooterCastRadius = ShotPath::Radius;
    int BoosterMovesToAdd = 0;
    int BoosterBubbleSwapCount = 0;
    int DefaultCoinsEarned = 0;

    FIELDS_OF(LevelKitSettings<DifficultyLevelDescription>, ShooterCastRadius, BoosterMovesToAdd,
              BoosterBubbleSwapCount, DefaultCoinsEarned)
};
}

SETTINGS_ASSET(BubblePop::BubblePopGameSettings)
