#pragma once

#include "engine/core/Vector.h"
#include "engine/world/Component.h"
#include "game/common/ui/pages/ClaimsMenu.h"

#include <optional>
#include <string>

namespace Common
{
class BasePopupDialogController;
class CoinsHUDView;
class ProfileHUDView;
class StarsHUDView;
class UIFlourish;
class WinStreakCTAButton;

// Brings the main menu up to date when it opens, one step a frame: what the last level earned flies to the counters, a
// tutorial that is due runs, events go on, popups may show, the player is saved.
class MainMenuMetaController : public Component, public ClaimsMenu
{
public:
    enum class UIUpdateState
    {
        NONE,
        STARS,
        COINS,
        OTHER_REWARDS,
        TUTORIAL,
        EVENTS,
        PLAYERSURVEY,
        SHOWPOPUPS,
        DONE,
        EVENTS2
    };
    static inline Ref<MainMenuMetaController> Instance;
    static inline const std::string MAIN_MENU_TUTORIAL_PATH = "MainMenuTutorialDescriptions";

    // The counters.
    void UpdateCoinsText(); // the balance
    void AddToCoinText(int value, bool animate);
    // Coins that the player owns already, from there to the counter; without a place from the middle of the screen.
    // The callback is an operation, not a lambda.
    void FlyCoins(int amount, std::optional<Vector2> from = {}, Action<> onComplete = {});
    virtual void AddToStarText(int value, bool animate);
    void SpendStars(int cost);
    void OnIAPUpdateUI(); // something was bought
    void FlourishLevelButton();
    void FlourishIdleButton();
    void UpdateProfileHUDView(); // the player has a new picture

    // A tutorial waits while the menu flies in.
    void EnableUIIsAnimatingIn() { _uiIsAnimatingIn = true; }
    void DisableUIIsAnimatingIn() { _uiIsAnimatingIn = false; }

    // What the last level earned. Whatever lands calls the matching completion; what can't fly counts as landed.
    void RewardStars(int storedAmount);
    void StarsCompleted();
    void RewardCoins(int storedAmount);
    virtual void CoinsCompleted();
    virtual void RewardOther(int rewardType, int amount);
    virtual void OtherRewardsCompleted();

    bool HasInput() const override; // for what nobody should miss on arrival

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

protected:
    std::string _tutorialToRun;

    virtual void SetupForTutorials();
    virtual void SetupTutorialListeners();

    // For titles with a second wave of events, or with a survey.
    virtual bool AreEvents2Initialized() const { return false; }
    virtual void StartEvents2() {}
    virtual bool AreEvents2Running() const { return false; }
    virtual BasePopupDialogController* GetPlayerSurveyDialog() const { return nullptr; }
    virtual bool ShouldShowPlayerSurvey() const { return GetPlayerSurveyDialog(); }
    virtual void TryShowPlayerSurvey() {}

private:
    Ref<ProfileHUDView> _profileHUDView;
    Ref<CoinsHUDView> _coinsHUDView;
    Ref<StarsHUDView> _starsHUDView;
    Ref<CoinsHUDView> _shopCoinsHUDView; // the shop page's own
    Ref<WinStreakCTAButton> _winStreakCTAButton;
    Action<> _onOpenWinStreak; // by that button
    Ref<UIFlourish> _levelButtonFlourish;
    Ref<UIFlourish> _idleButtonFlourish;
    UIUpdateState _updateState = UIUpdateState::NONE;
    int _storedCoinAmount = 0;
    bool _uiIsAnimatingIn = false;
    bool _hasStartedEvents2 = false;

    static bool HasWonLastLevel();
    Routine Arrive();
    void Begin();
    void ShowWinStreak(bool didWin);
    void ShowEarnings();
    void ShowTotals();
    void SetCoins(int coins, bool animate);
    void CollectCoins(int coins) { AddToCoinText(coins, true); }
    void RunTutorial();
    void FinishTutorial();
    void RunEvents();
    void ReportMissingParts() const;
    void RunEvents2();
    void QueuePlayerSurvey();
    void ShowPopups();
    Routine Save();
    void ForgetLastLevel();

protected:
    FIELDS(_profileHUDView, _coinsHUDView, _starsHUDView, _shopCoinsHUDView, _winStreakCTAButton, _onOpenWinStreak,
           _levelButtonFlourish, _idleButtonFlourish)
    WATCH(_updateState, _storedCoinAmount)
};
NAMES(MainMenuMetaController::UIUpdateState, NONE, STARS, COINS, OTHER_REWARDS, TUTORIAL, EVENTS, PLAYERSURVEY,
      SHOWPOPUPS, DONE, EVENTS2)
}
