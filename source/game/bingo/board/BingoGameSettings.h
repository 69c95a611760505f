#pragma once

#include "engine/world/Template.h"
#include "game/common/utilities/ScriptableObjectExtensions.h"
#include "game/levelkit/goals/LevelGoals.h"

namespace Bingo
{
// How long a drawn ball counts down when the player watches that many cards.
struct BallTimerDescription
{
    int BoardCount = 1;
    float BallTimer = 2.5f;

    FIELDS(BoardCount, BallTimer)
};

struct BingoGameSettings
{
    int ScoreForMatch = 100;
    int ScoreForBingo = 500;
    int ScoreDeductionForError = 20;
    float OnBoardWeight = 1;  // chance of a number that is open on some card,
    float OffBoardWeight = 1; // and of one that isn't
    ::GoalImages GoalImages;
    std::vector<DifficultyLevelDescription> DifficultyLevelDescriptions;
    std::vector<BallTimerDescription> BallTimerDescriptions;
    Asset<Template> InGameSettingsPrefab;

    // The first that fits; none when there is none.
    const DifficultyLevelDescription* GetDifficultyLevel(DifficultyLevel difficulty) const;
    const BallTimerDescription* GetTimerDescription(int boardCount) const;
    const BallTimerDescription* GetMaxTimer() const; // of the most cards
    float GetBallTimer(int boardCount) const;        // that of the most cards, where there is no own one

    FIELDS(ScoreForMatch, ScoreForBingo, ScoreDeductionForError, OnBoardWeight, OffBoardWeight, GoalImages,
           DifficultyLevelDescriptions, BallTimerDescriptions, InGameSettingsPrefab)
};
}

SETTINGS_ASSET(Bingo::BingoGameSettings)
