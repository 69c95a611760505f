#pragma once

#include "game/bingo/board/BingoGameSettings.h"
#include "game/bingo/board/LevelConfigFile.h"
#include "game/levelkit/StatefulMode.h"

namespace Common
{
class AnimatorStateHandler;
}

namespace Bingo
{
enum class GameState
{
    NONE,
    PLAYING,
    ENDGAME,
    USING_POWERUP, // a special
    BOOSTS,
    INTRO,
    TUTORIAL
};
NAMES(GameState, NONE, PLAYING, ENDGAME, USING_POWERUP, BOOSTS, INTRO, TUTORIAL)

// The bingo mode: one level from its cards to its end. Balls are the moves; the next one comes when the newest one has
// counted down.
class GameModeBingo : public StatefulMode<GameState>
{
public:
    static constexpr const char* GAME_MODE = "Bingo";
    static constexpr int TOP_UI_INITIAL_DONE_STATE = 0;

    static inline Ref<GameModeBingo> Instance;

    const BingoGameSettings* Settings = nullptr;
    float BallTimer = 2.5f;

    std::string GetGameName() override { return GAME_MODE; }
    void AwakenMode() override;
    Routine LoadAndInitialize() override;
    void StartMode() override;
    void UpdateMode(float) override;
    void EndGame(bool forceWin) override { FinishLevel(forceWin); }
    void AddMovesRemaining(int moves) override; // a continue, or balls that turn into coins
    int GetMovesRemaining() override;

    static void IncrementMoves(int moves);

    // A special begins and ends.
    void OnUsingPowerup();
    void OnPowerupComplete();

    void OnTutorialEnd();
    void TeachNews(); // what play has brought, while the balls wait

    bool IsCountingDown() const; // the newest ball; not behind a menu or lesson, nor while the player aims a powerup
    bool ShouldAutodraw() const;
    static bool IsGameWon();
    bool IsGameLost() const;
    int GetCoinReward() const;
    bool IsOver() const override { return CurrentGameState == GameState::ENDGAME; }
    bool HasWon() const { return IsOver() && _hasWon; }

private:
    Ref<Common::AnimatorStateHandler> _topUIAnimatorStateHandler;
    float _timeInIntro = 1;
    std::shared_ptr<LevelConfigFile> _config;
    bool _hasWon = false;

    // The way into play.
    void ShowCards();
    void UpdateIntro();
    void BeginPlay();
    Common::TutorialKit::TutorialSubjects FindSubjects() const;
    Routine DelayedStartTutorial();
    Routine DelayedCreateSettingsMenu();
    void CreateSettingsMenu();

    void Play();
    void ShowMood() const;
    static bool IsCovered();

    // The end.
    void FinishLevel(bool playerWon);
    void ClearTable() override;

    FIELDS_OF(StatefulMode<GameState>, _topUIAnimatorStateHandler, _timeInIntro)
    WATCH(_levelIndex, BallTimer, CurrentGameState, _hasWon)
};
}
