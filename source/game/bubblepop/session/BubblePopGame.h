#pragma once

#include "game/bubblepop/board/LevelConfigFile.h"
#include "game/levelkit/LevelKitMode.h"

#include "engine/world/Template.h"

namespace BubblePop
{
class BubbleController;
class BubblePopLevelDifficultyUISwapper;
struct BubblePopGameSettings;
class LevelController;
class LevelGoal;
class ProgressionUIController;
class ShooterObject;

// The bubble shooter: one level from its loading to its end. The board is the level controller's and the bubble
// controller's, the launcher is the shooter's; here the level is chosen, the launcher fed, and the end seen.
class BubblePopGame : public LevelKitMode
{
public:
    static constexpr const char* GAME_MODE = "BubblePop";

    using ExecutionStateFunc = void (BubblePopGame::*)(float deltaTime);

    Ref<ShooterObject> CurrentShooterObj;
    Ref<BubbleController> CurrentBubbleController;
    Ref<LevelController> LevelControllerObj;
    Ref<BubblePop::ProgressionUIController> ProgressionUIController;
    ExecutionStateFunc CurrentExecutionState = nullptr; // without one, the mode leaves for the menu

    std::string GetGameName() override { return GAME_MODE; }
    void AwakenMode() override;
    Routine LoadAndInitialize() override;
    void StartMode() override;
    void UpdateMode(float deltaTime) override;
    void FixedUpdateMode(float) override {}
    std::optional<CoreKit::GameModeCompletionData> GetGameData() override { return CoreKit::GameModeCompletionData{}; }
    void EndGame(bool forceWin) override;
    void AddMovesRemaining(int moves) override; // a continue
    int GetMovesRemaining() override { return GetShotsRemaining(); }
    bool MayUsePowerups() const override;
    int GetPowerupInHand() const override; // the one in the launcher
    void PutPowerupBack() override;

    bool IsBoardAtRest() const;
    bool IsPlayersTurn() const;             // a bubble is loaded, and may be shot
    bool IsOver() const { return _isOver; } // won or lost, and recorded
    bool HasWon() const { return _hasWon; }
    int GetShotsRemaining() const;
    LevelGoal* GetGoalType() const;
    int GetTotalGoalCount() const;
    int GetCurrentGoalCount() const;
    int GetScore() const;
    const std::vector<int>& GetStarThresholds() const { return _config->StarGoals; }
    int GetStarGoal(int starIndex) const; // of the nearest star; -1 when there is none
    bool IsTimedGame() const;
    float GetTimeRemainingInSeconds() const;
    const LevelConfigFile* GetConfig() const { return _config.get(); }

    void StoreLevelWon();
    static void ResetProgression(int newLevelNumberZeroBased);
    static const BubblePopGameSettings* GetGameSettings() { return _gameSettings; }
    static int ChooseLevel(int wanted); // after the last one they come again, from the second on; 0 when there is none

    void FanfairOverCallback() { CurrentExecutionState = nullptr; }

private:
    static inline const BubblePopGameSettings* _gameSettings = nullptr;

    Asset<Template> _endGameManagerPrefab;
    Ref<Rectangle> _topBar;
    Ref<Rectangle> _bottomBar; // the playfield stands on it
    Ref<BubblePopLevelDifficultyUISwapper> _levelDifficultyUISwapper;
    std::shared_ptr<LevelConfigFile> _config;
    bool _isLoaded = false;
    bool _isOver = false;
    bool _hasWon = false;

    // What a frame does.
    void NoOpState(float) {}
    void SettleState(float);
    void NormalPlayState(float deltaTime);
    void EndGamePlayerWonState(float);
    void EndGamePlayerLostState(float);
    void EndGameWinState(float);
    bool IsReadyToShoot() const;
    void FeedShooter();
    void EndLevel(bool hasWon);
    int GetCoinReward() const;

    // The way into play.
    bool LoadConfig();
    void BuildLevel();
    void FixScreenAspect();
    static float GetShareOfScreen(const Rectangle* bar);
    bool GiveStartBonuses();
    void OnBoosterComplete();
    static Common::TutorialKit::TutorialSubjects FindSubjects();
    void OnTutorialEnd();
    void ShowMood();

    FIELDS_OF(LevelKitMode, CurrentShooterObj, CurrentBubbleController, LevelControllerObj, ProgressionUIController,
              _endGameManagerPrefab, _topBar, _bottomBar, _levelDifficultyUISwapper)
    WATCH(_levelIndex, _isLoaded, _isOver, _hasWon)
};
}
