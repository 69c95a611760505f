#pragma once

#include "LevelConfigFile.h"
#include "SolitaireGameSettings.h"

#include "game/common/sound/SoundName.h"
#include "game/levelkit/StatefulMode.h"

namespace Solitaire
{
enum class GameState
{
    NONE,
    INTRO_ANIMATION,
    PLAYING,
    GAMEOVER_WIN,
    GAMEOVER_LOSS,
    TUTORIAL,
    BOOSTS
};
NAMES(GameState, NONE, INTRO_ANIMATION, PLAYING, GAMEOVER_WIN, GAMEOVER_LOSS, TUTORIAL, BOOSTS)

// The card mode: one level from its deal to its end. It is won when the board is empty, and lost when the deck is and
// nothing fits any more.
class GameModeSolitaire : public StatefulMode<GameState>
{
public:
    static constexpr const char* GAME_MODE = "Solitaire";

    static inline Ref<GameModeSolitaire> Instance;

    const SolitaireGameSettings* Settings = nullptr;
    std::shared_ptr<LevelConfigFile> Config;

    std::string GetGameName() override { return GAME_MODE; }
    void AwakenMode() override;
    Routine LoadAndInitialize() override;
    void StartMode() override;
    void UpdateMode(float) override;
    void EndGame(bool forceWin) override { FinishLevel(forceWin); }
    void AddMovesRemaining(int moves) override; // a continue, or cards that turn into coins
    int GetMovesRemaining() override;

    static void IncrementMoves(int moves, bool insertAtBeginning); // blank cards, below or on top of the deck

    void OnTutorialEnd();
    void TeachNews(); // what play has uncovered

    static bool IsGameWon();
    static bool IsGameLost();
    static bool HasAvailableMoves();
    int GetCoinReward() const;
    bool IsOver() const override;
    bool HasBegun() const { return _hasBegun; } // with the lessons of its beginning behind it

private:
    float _timeBeforeDeal = 1;
    Ref<Object> _startGameAnimation;
    float _totalDealTime = 2.5f;
    SoundName _shuffleSFX = "shuffle_cards";
    float _timeBeforeGameLost = 0.25f;
    float _timeUntilGameLost = 0.25f;
    bool _hasBegun = false;

    // The deal.
    Routine DelayedSpawn();
    void DealBoard() const;
    static void DealBoardCard(const BoardCard& place, float delay);
    void DealDeck() const;
    static CardDescription GetDeckCard(const LevelConfigFile& config, int indexInDeck);
    void SetUpGoals();
    static bool IsAnimatingOntoBoard();

    // The way into play.
    void PrepareForBoosts();
    void BeginPlay();
    static Common::TutorialKit::TutorialSubjects FindSubjects();
    Routine TeachSoon();
    static void DrawCard();

    // The end.
    void ShowMood() const;
    void TestEnd();
    void FinishLevel(bool playerWon);

    FIELDS_OF(StatefulMode<GameState>, _timeBeforeDeal, _startGameAnimation, _totalDealTime, _shuffleSFX,
              _timeUntilGameLost)
    WATCH(_levelIndex, CurrentGameState, _timeBeforeGameLost)
};
}
