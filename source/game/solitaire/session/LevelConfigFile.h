/*
 * Describes a level as its file stores it: the cards on the board, the deck, the goals and the
 * lessons. GameModeSolitaire deals from it and also writes the real card count into its goals.
 */
#pragma once

#include "game/common/json/ConfigFile.h"
#include "game/levelkit/goals/LevelGoals.h"
#include "game/solitaire/cards/CardDescription.h"
#include "game/tutorial/TutorialGameInfo.h"

namespace Solitaire
{
struct BoardCard
{
    float PositionX = 0;
    float PositionY = 0;
    float Rotation = 0;
    // Higher orders lie on top and are dealt later.
    int SortingOrder = 0;
    bool FaceUp = false;
    Solitaire::CardType CardType;

    FIELDS(PositionX, PositionY, Rotation, SortingOrder, FaceUp, CardType)
};

struct DeckCard
{
    int Index = 0; // 0 is the bottom
    Solitaire::CardType CardType;

    FIELDS(Index, CardType)
};

struct LevelConfigFile : Common::ConfigFile<LevelConfigFile>
{
    // Sets how many cards are dealt. DeckCards merely gives faces to some of them, and an entry
    // whose Index is not below this is ignored.
    int DeckSize = 0;
    std::vector<DeckCard> DeckCards;
    std::vector<BoardCard> BoardCards;
    std::vector<int> ScoreThresholds{500, 1000, 2000};
    ::LevelGoals LevelGoals;
    int DifficultyLevel = 1;
    Common::TutorialKit::TutorialGameInfo TutorialGameInfo;

    // Brings numbers of a damaged file down to what can be dealt.
    void Repair();
    ::DifficultyLevel GetDifficultyLevel() const { return static_cast<::DifficultyLevel>(DifficultyLevel); }

    FIELDS(DeckSize, DeckCards, BoardCards, ScoreThresholds, LevelGoals, DifficultyLevel, TutorialGameInfo)
};
}
