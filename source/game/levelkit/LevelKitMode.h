#pragma once

#include "game/common/modes/GameModeInterface.h"
#include "game/levelframe/LevelFrame.h"
#include "game/tutorial/TutorialGameInfo.h"

class Camera;
class EndGameManager;
struct GoalDescription;
struct GoalImages;

namespace Common
{
class StatsCache;
}

namespace Match3
{
class AnimatedCharacterUI;
}

// What the modes on the level kit do alike.
class LevelKitMode : public CoreKit::GameModeInterface
{
public:
    Routine ShutdownAndUnload() override;
    void ReloadGame() override;

    void SkipFanfare();
    void OnEndGameComplete() { RequestQuitToMenu(); }
    static bool IsPaused() { return Common::LevelFrame::IsOpen(); }

protected:
    Ref<EndGameManager> _endGameManager; // once the level is over
    Ref<Button> _settingsButton;
    Ref<Camera> _uiCamera;
    Ref<Object> uiRoot;
    Ref<Match3::AnimatedCharacterUI> _character;
    int _levelIndex = 1;

    void LoadLevelIndex();
    int GetMaxLevelFile();
    void LeaveUnopened(); // it can't be played

    void LoadTutorials();
    void SetUpPowerups();

    // The menu answers once it has been activated.
    void CreateSettingsMenu(const Asset<Template>& prefab);
    void ActivateSettingsMenu();
    void CloseControls() const; // what is open must not outlive the level
    void OpenControls() const;  // it goes on after all

    static Common::StatsCache* GetTally(); // of this level

    // For each frame until then. Once all goals are met nobody can quit, and who is cut off finds the level won; unless a
    // goal opens again before all has landed.
    void AwaitWin(bool areGoalsMet, int coinReward);
    // The level is decided. A win is stored and paid at once: nobody loses it who leaves now.
    void Conclude(bool playerWon, int coinReward, const Template& ending);
    // What the player then sees: a celebration, or the offer to go on.
    void RunEnding(bool playerWon, const GoalImages& images, const std::vector<GoalDescription>& goals);

    // What is new in the level, one lesson after another; the listener hears of each one's end, and asks again.
    bool TeachNext(const Common::TutorialKit::TutorialGameInfo& own, const Action<>& onEnd) const;
    bool HasMoreToTeach(const Common::TutorialKit::TutorialGameInfo& own) const;
    static void ShowNews(Common::TutorialKit::TutorialSubjects onTheTable); // and the powerups that unlock

    template <class Mode>
    Action<> To(void (Mode::*operation)())
    {
        Action<> action;
        action.Add(static_cast<Mode*>(this), operation);
        return action;
    }

    FIELDS(_settingsButton, _uiCamera, uiRoot, _character)

private:
    Common::LevelFrame _frame{*this};
    bool _isWinPromised = false;
};
