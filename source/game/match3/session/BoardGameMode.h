#pragma once

#include "GameModeBase.h"
#include "LevelDifficultyUISwapper.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Button.h"
#include "engine/interface/CanvasGroup.h"
#include "game/levelframe/LevelFrame.h"
#include "game/common/ui/screen/BackgroundImage.h"
#include "game/tutorial/TutorialGameInfo.h"

#include <memory>

namespace Match3
{
class Piece;
struct LevelConfigFile;

// One level on the board from its loading to its end: builds the board, counts the moves, watches the goals, and starts
// over. What is a move, and which level comes next, is up to the mode.
class BoardGameMode : public GameModeBase
{
public:
    enum class InitializationFlow
    {
        NoTutorial,
        TutorialAfterAnimate,
        TutorialControlsAnimate
    };

    static inline Ref<BoardGameMode> Instance;

    int ReloadCount = 0; // retries in this scene
    bool HintSystemEnabled = false;

    void AwakenMode() override;
    Routine LoadAndInitialize() override;
    void StartMode() override;
    void UpdateMode(float) override {}
    Routine ShutdownAndUnload() override;
    void FixedUpdateMode(float) override {}
    std::optional<CoreKit::GameModeCompletionData> GetGameData() override { return CoreKit::GameModeCompletionData{}; }
    void EndGame(bool forceWin) override;
    void AddMovesRemaining(int moves) override;
    void ReloadGame() override;

    int GetMovesRemaining() override { return _movesRemaining; }
    bool IsRandomLevel() const override { return _inRandomMode; }
    bool MayUsePowerups() const override;
    int GetPowerupInHand() const override;
    void PutPowerupBack() override;
    bool HasGoalRemaining(GoalType goalType, PieceType pieceType) override;
    std::optional<std::vector<LevelGoal>> GetRemainingGoals() override;
    std::vector<LevelGoalWithStatus> GetGoalsWithStatus() override;
    bool ContainsGoal(const Goal& checkGoal) override;
    void OnMove() override { --_movesRemaining; }
    void ResumeGame() override;
    LevelDifficulty GetLevelDifficulty() override;
    bool DidPlayerWin() override { return !HasGoalsRemaining() || IsInfinitePlayLevel(); }

    bool IsInfinitePlayLevel() const; // played until the moves run out, and always won
    bool HasGoalsRemaining() const;
    int GetTotalMoves() const;
    LevelConfigFile* GetConfig() const { return _config.get(); }

    // A move is in progress from the swipe or tap until its swap has landed.
    bool HasMovesRemaining() const { return _movesRemaining - _movesInProgress > 0; }
    void OnStartMove() { ++_movesInProgress; }
    void OnInProgressMoveComplete();
    // Only swaps have pieces to name.
    void OnMoveComplete(Piece* movedPiece = nullptr, Piece* swappedPiece = nullptr,
                        PieceType swappedPieceType = PieceType::NONE);

    // What keeps the player's hand off, asked in every frame.
    bool IsOver() const;
    bool HasBegun() const; // the board lies before the player, be it for a lesson
    bool IsPaused() const; // by a shop, or by gifts on their way to the board

    void OnSettingsQuit();

    void Update() override;

protected:
    int _levelIndex = 1;
    bool _inRandomMode = false; // every level is done: they come back at random

    virtual std::shared_ptr<LevelConfigFile> LoadConfig() = 0; // sets both; none when there is no level to play
    virtual void PlayGoalCompletedSound(bool isLastGoal);
    // What lies on the board, by kind, for the lessons that no level names.
    virtual Common::TutorialKit::TutorialSubjects FindSubjects();

private:
    int _movesRemaining = 20;
    int _movesInProgress = 0;
    float _timeBeforeLeavingScene = 5;
    float _timeToNextScene = 0;
    Ref<Camera> _inGameSettingsUICamera;
    Ref<Button> _settingsButton;
    Ref<CanvasGroup> _controls; // powerups and settings
    Ref<Object> uiRoot;
    Ref<LevelDifficultyUISwapper> _levelDifficultyUISwapper;
    Ref<Common::BackgroundImage> _backgroundImage;
    Common::LevelFrame _frame{*this};

    std::shared_ptr<LevelConfigFile> _config;
    std::vector<LevelGoal> _goalsDeepCopy;
    int _numGoalsRemaining = 0;
    bool _hasBegun = false; // the lessons are over
    bool _isWon = false;    // for now: as long as the board falls, a goal may grow again
    InitializationFlow _initFlow = InitializationFlow::NoTutorial; // of this attempt

    void BuildLevel();
    InitializationFlow GetInitFlow() const;
    void PrepareEntrance();
    void ListenToTutorial();
    void StartTutorial();
    bool TeachNews();
    void ShowBoard();
    void OnBoardShown();
    void OnTutorialEnd();
    void DoDelayTasks();
    void GiveStartBonuses();
    bool IsBonusLevel() { return GetLevelDifficulty() == LevelDifficulty::BONUS; }
    void ShowFewMoves();
    Action<> To(void (BoardGameMode::*operation)());
    void SetUpPowerups();
    void CreateWinStreakManager();
    void AnnounceCompletedGoals();
    void UpdateWin();
    void PromiseWin();
    void TakeBackWin();
    void UpdateControls();

    FIELDS(_timeBeforeLeavingScene, _levelIndex, _inGameSettingsUICamera, _settingsButton, _controls, uiRoot,
           _levelDifficultyUISwapper, _backgroundImage)
    WATCH(_movesRemaining, _movesInProgress, _levelIndex, ReloadCount, RetryCount, IsLoaded, _numGoalsRemaining)
    OPERATIONS_OF(GameModeInterface, OnSettingsQuit)
};
}
