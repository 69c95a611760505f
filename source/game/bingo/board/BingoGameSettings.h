#pragma once

#include "game/common/utilities/ScriptableObjectExtensions.h"
#include "game/levelkit/LevelKitSettings.h"

namespace Bingo
{
// How long a drawn ball counts down when the player watches that many cards.
struct BallTimerDescription
{
    int BoardCount = 1;
    float BallTimer = 2.5f;

    FIELDS(BoardCount, BallTimer)
};

struct BingoGameSettings : LevelKitSettings<DifficultyLevelDescription>
{
    int ScoreForMatch = 100;
    int ScoreForBingo = 500;
    int ScoreDeductionForError = 20;
    float OnBoardWeight = 1;  // chance of a number that is open on some card,
    float OffBoardWeight = 1; // and of one that isn't
    std::vector<BallTimerDescription> BallTimerDescriptions;

    // The first that fits; none when there is none.
    const BallTimerDescription* GetTimerDescription(int boardCount) const;
    const BallTimerDescription* GetMaxTimer() const; // of the most cards
    float GetBallTimer(int boardCount) const;        // that of the most cards, where there is no own one

    FIELDS_OF(LevelKitSettings<DifficultyLevelDescription>, ScoreForMatch, ScoreForBingo, ScoreDeductionForError,
              OnBoardWeight, OffBoardWeight, BallTimerDescriptions)
};
}

SETTINGS_ASSET(Bingo::BingoGameSettings)
