/*
 * Runs what happens on arrival in the main menu as a sequence of states held in _updateState.
 * OnStarted launches Arrive, Begin chooses the first state, and the loop in Arrive handles one
 * state a frame until DONE. After a win, stars and coins are counted up first; otherwise the
 * sequence starts at TUTORIAL, followed by events, survey and popups. Some states end through
 * callbacks, which check the current state before moving it, so a late call cannot turn the
 * sequence back. The level's tally feeds the counters and is therefore cleared last.
 */
#include "MainMenuMetaController.h"

#include "game/common/progression/InGameStats.h"
#include "game/common/progression/NewLivesTimerManager.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/ui/hud/CoinsHUDView.h"
#include "game/common/ui/hud/StarsHUDView.h"
#include "game/common/ui/particles/UIFlourish.h"
#include "game/account/profile/ProfileHUDView.h"
#include "game/menu/popups/PopupManager.h"
#include "game/menu/rewards/RewardUIManager.h"
#include "game/menu/streak/WinStreakCTAButton.h"
#include "game/events/manager/EventManager.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>

namespace Common
{
void MainMenuMetaController::OnCreated()
{
    // The first controller stays and a second one removes itself.
    if (Instance)
        GetObject().Destroy();
    else
        Instance = this;
}

void MainMenuMetaController::OnDestroyed()
{
    // A duplicate that removes itself also ends up here, and must neither resume event updates nor
    // clear the reference to the real instance.
    if (Instance != this)
        return;
    if (EventManager::Instance)
        EventManager::Instance->PauseEventUpdates(false);
    Instance = nullptr;
}

void MainMenuMetaController::OnStarted()
{
    SetupForTutorials();
    if (EventManager::Instance)
        EventManager::Instance->SetUpRunningEvents();
    StartRoutine(Arrive());
}

// What follows a level. Stars, coins and tutorials end by a call from outside; until then their state stays.
Routine MainMenuMetaController::Arrive()
{
    Begin();
    while (_updateState != UIUpdateState::DONE)
    {
        // Yields before each step, so states that wait for a callback cost one pass a frame
        // instead of blocking the game.
        co_await NextFrame{};
        switch (_updateState)
        {
        case UIUpdateState::TUTORIAL: RunTutorial(); break;
        case UIUpdateState::EVENTS:
            RunEvents();
            // Set after RunEvents, so the second group of events starts no earlier than the next
            // frame.
            _updateState = UIUpdateState::EVENTS2;
            break;
        case UIUpdateState::EVENTS2: RunEvents2(); break;
        case UIUpdateState::PLAYERSURVEY:
            QueuePlayerSurvey();
            _updateState = UIUpdateState::SHOWPOPUPS;
            break;
        case UIUpdateState::SHOWPOPUPS:
            ShowPopups();
            _updateState = UIUpdateState::DONE;
            break;
        // STARS, COINS and OTHER_REWARDS have no step of their own and wait here for their
        // completion call.
        default: break;
        }
    }
    co_await NextFrame{};
    co_await Save();
    // Has to follow the loop, because ShowEarnings and the event steps rely on the tally's holder,
    // and the save may take long enough for the player to leave the menu.
    ForgetLastLevel();
    _updateState = UIUpdateState::NONE;
    _storedCoinAmount = 0;
}

bool MainMenuMetaController::HasInput() const
{
    // Outside the sequence there is nothing left that could claim the player's attention.
    if (_updateState == UIUpdateState::NONE || _updateState == UIUpdateState::DONE)
        return false;
    const bool isLearning = TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning;
    // A tutorial counts while it is waiting to start, not once it is running.
    return (!_tutorialToRun.empty() && !isLearning) || HasWonLastLevel() ||
           (EventManager::Instance && EventManager::Instance->HasGiftsToShow());
}

// The jam session is about to introduce itself.
bool MainMenuMetaController::HasWonLastLevel()
{
    ProgressionHandler* player = ProgressionHandler::Exists() ? ProgressionHandler::Instance() : nullptr;
    if (!player || !player->WasGameWon())
        return false;
    const std::string mode = player->GetLastGameMode();
    // Narrower than a plain win: the mode must have reached random play without having started it
    // yet.
    return player->IsInRandomMode(mode) && !player->GetStartedRandomMode(mode);
}

void MainMenuMetaController::Begin()
{
    if (NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->UpdateState();
    const bool didWin = ProgressionHandler::Exists() && ProgressionHandler::Instance()->WasGameWon();
    ShowWinStreak(didWin);
    // Earnings need both the reward display and the level's tally. If either is missing, the final
    // totals appear at once.
    if (didWin && RewardUIManager::Instance && InGameStats::Instance)
    {
        ShowEarnings();
        return;
    }
    ShowTotals();
    if (_winStreakCTAButton)
        _winStreakCTAButton->Animate();
    // ShowEarnings sets its own state before returning, so on both paths Arrive finds a state to
    // work from.
    _updateState = UIUpdateState::TUTORIAL;
}

void MainMenuMetaController::ShowWinStreak(bool didWin)
{
    if (!_winStreakCTAButton || !ProgressionHandler::Exists())
        return;
    _winStreakCTAButton->GetObject().SetActive(!ProgressionHandler::Instance()->IsBonusWinStreakLocked(false));
    // Init runs before Animate on both paths: Begin calls Animate when there are no earnings,
    // StarsCompleted when there are.
    _winStreakCTAButton->Init(didWin && ProgressionHandler::Instance()->IsPlayingMatch3(), _onOpenWinStreak);
}

void MainMenuMetaController::ShowEarnings()
{
    ProgressionHandler& player = *ProgressionHandler::Instance();
    const StatsCache& level = InGameStats::Instance->StatsCache;
    const std::string mode = player.GetLastGameMode();
    _storedCoinAmount = level.Get(StatDescriptions::NUM_COINS, 0);
    // The balance already includes the level's coins, so the counter starts below it: 250 coins
    // with 40 just earned shows 210, and the flying coins make up the rest.
    SetCoins(player.GetNumCoins() - _storedCoinAmount, false);

    const bool hasStartedRandomMode = player.GetStartedRandomMode(mode);
    // Once random mode has started no stars are flown; the counter shows its total and the
    // sequence goes straight to the coins.
    if (!_starsHUDView || hasStartedRandomMode)
    {
        if (_starsHUDView)
            _starsHUDView->SetStarsText();
        StarsCompleted();
        return;
    }
    const int stars = level.Get(StatDescriptions::NUM_STARS, 0);
    // Same method as for the coins: 12 stars with 3 new ones starts at 9.
    _starsHUDView->SetStarsText(player.GetNumStars() - stars, false);
    RewardStars(stars);
}

void MainMenuMetaController::RewardStars(int storedAmount)
{
    // Set before the stars are spawned, so that Arrive waits while they are in flight.
    _updateState = UIUpdateState::STARS;
    if (_starsHUDView)
        _starsHUDView->SlideIn();
    // When stars were spawned, the state remains until StarsCompleted is called from outside. With
    // none to show, or a failed spawn, the total is set and the next step starts here.
    if (storedAmount > 0 && RewardUIManager::Instance &&
        RewardUIManager::Instance->SpawnReward(StatDescriptions::DEFAULT_REWARDS_KEY, RewardType::STAR, storedAmount))
        return;
    if (_starsHUDView)
        _starsHUDView->SetStarsText();
    StarsCompleted();
}

void MainMenuMetaController::StarsCompleted()
{
    if (_winStreakCTAButton)
        _winStreakCTAButton->Animate();
    // Makes no check of the state, so it should be called once for each arrival; another call
    // would launch the stored coins again.
    RewardCoins(_storedCoinAmount);
}

void MainMenuMetaController::RewardCoins(int storedAmount)
{
    // Must come before FlyCoins, which can finish immediately; CoinsCompleted would ignore a call
    // made in any other state and the sequence would stop in COINS.
    _updateState = UIUpdateState::COINS;
    const bool isCovered = PopupManager::Instance && PopupManager::Instance->IsPopupOpen();
    // Coins would fly unseen behind an open popup, so an amount of 0 makes FlyCoins skip to the
    // final balance.
    FlyCoins(isCovered ? 0 : storedAmount);
}

void MainMenuMetaController::CoinsCompleted()
{
    // FlyCoins also serves callers outside this sequence, and their completion must not move it.
    if (_updateState == UIUpdateState::COINS)
        _updateState = UIUpdateState::TUTORIAL;
}

void MainMenuMetaController::RewardOther(int, int)
{
    _updateState = UIUpdateState::OTHER_REWARDS;
    OtherRewardsCompleted();
}

void MainMenuMetaController::OtherRewardsCompleted()
{
    if (_updateState == UIUpdateState::OTHER_REWARDS)
        _updateState = UIUpdateState::TUTORIAL;
}

void MainMenuMetaController::SetupForTutorials()
{
    _tutorialToRun.clear();
}

void MainMenuMetaController::SetupTutorialListeners()
{
    Action<> onEnd;
    onEnd.Add(this, &MainMenuMetaController::FinishTutorial);
    TutorialManager::Instance->TutorialEndAddListener(onEnd);
}

void MainMenuMetaController::RunTutorial()
{
    TutorialManager* tutorials = TutorialManager::Instance;
    // With nothing to teach, the state is left on the same frame.
    if (_tutorialToRun.empty() || !tutorials)
    {
        FinishTutorial();
        return;
    }
    const bool isReading = PopupManager::Instance && PopupManager::Instance->IsPopupOpen();
    // Returning without a change of state means trying again next frame, until the page has
    // settled and no popup is open.
    if (tutorials->IsTutorialRunning || _uiIsAnimatingIn || isReading)
        return;
    // Registered before loading, so an end reported early is not missed. It needs the
    // TutorialManager checked above.
    SetupTutorialListeners();
    if (tutorials->Load(_tutorialToRun, true))
        return;
    // Logged before FinishTutorial clears the name.
    Log::Error("The main menu goes on without its tutorial {}", _tutorialToRun);
    FinishTutorial();
}

void MainMenuMetaController::FinishTutorial()
{
    _tutorialToRun.clear();
    // Also called by the tutorial's end listener, which may fire later; then the name is cleared
    // but the events do not run again.
    if (_updateState == UIUpdateState::TUTORIAL)
        _updateState = UIUpdateState::EVENTS;
}

void MainMenuMetaController::RunEvents()
{
    // Event updates are run only when both the reward display and the tally exist.
    const bool isComplete = RewardUIManager::Instance && InGameStats::Instance;
    if (!isComplete)
        ReportMissingParts();
    if (EventManager::Instance && isComplete)
    {
        EventManager::Instance->RunEventUpdates();
        return;
    }
    if (PopupManager::Instance)
        PopupManager::Instance->DoneAddingEventPopups(); // nobody else would say so
}

void MainMenuMetaController::ReportMissingParts() const
{
    // The first two words tell whether a part is absent: "True,False|12,True" means no
    // RewardUIManager, an InGameStats, 12 levels completed and the last game won.
    const auto word = [](bool value) { return value ? "True" : "False"; };
    ProgressionHandler* player = ProgressionHandler::Exists() ? ProgressionHandler::Instance() : nullptr;
    Log::Error("MainMenuMetaControllerException: {},{}|{},{}\n{}", word(!RewardUIManager::Instance),
               word(!InGameStats::Instance), player ? player->GetLevelsCompleted("Match3") : 0,
               word(player && player->WasGameWon()), PopupManager::Instance ? PopupManager::Instance->GetStatus() : "");
}

void MainMenuMetaController::RunEvents2()
{
    // The order matters: the flag is touched only after initialization, so an early frame does not
    // use up the single start.
    if (AreEvents2Initialized() && !std::exchange(_hasStartedEvents2, true))
        StartEvents2();
    // Asked after the start, so events begun on this frame hold the sequence until they finish.
    if (!AreEvents2Running())
        _updateState = UIUpdateState::PLAYERSURVEY;
}

void MainMenuMetaController::QueuePlayerSurvey()
{
    if (!ShouldShowPlayerSurvey() || !PopupManager::Instance)
        return;
    PopupManager::Instance->AddPopupToQueue(
        *GetPlayerSurveyDialog(),
        [self = Ref<MainMenuMetaController>(this)] { return self && self->ShouldShowPlayerSurvey(); },
        [self = Ref<MainMenuMetaController>(this)] { self->TryShowPlayerSurvey(); }, false, false, true);
}

void MainMenuMetaController::ShowPopups()
{
    if (PopupManager::Instance)
        PopupManager::Instance->ShowQueuedPopups();
}

Routine MainMenuMetaController::Save()
{
    try
    {
        co_await ProgressionHandler::SavePlayerToCloud();
    }
    catch (const std::exception& error)
    {
        // A failed save is logged and swallowed; otherwise the exception would end Arrive before
        // the tally is cleared and the state reset.
        Log::Warning("The player could not be saved to the cloud: {}", error.what());
    }
}

// A player who has already pressed Play has boosters waiting in the tally of the next level.
void MainMenuMetaController::ForgetLastLevel()
{
    const LoadingManager* scenes = LoadingManager::Instance;
    // Without a LoadingManager the player counts as staying, and the tally is cleared.
    const bool isLeaving = scenes && (scenes->IsLoading() || !scenes->IsMainMenuSceneActive());
    if (InGameStats::Instance && !isLeaving)
        InGameStats::Instance->ClearCache();
}

// The counters.

void MainMenuMetaController::SetCoins(int coins, bool animate)
{
    // The main counter is required, the shop's is optional and changes without animation.
    _coinsHUDView->SetCoinsText(coins, animate);
    if (_shopCoinsHUDView)
        _shopCoinsHUDView->SetCoinsText(coins, false);
}

void MainMenuMetaController::UpdateCoinsText()
{
    _coinsHUDView->SetCoinsText();
    if (_shopCoinsHUDView)
        _shopCoinsHUDView->SetCoinsText();
}

void MainMenuMetaController::ShowTotals()
{
    UpdateCoinsText();
    if (_starsHUDView)
        _starsHUDView->SetStarsText();
}

void MainMenuMetaController::AddToCoinText(int value, bool animate)
{
    // Starts from the number on display, not the balance. If 240 is shown of a balance of 250,
    // adding 20 stops at 250.
    const int shown = _coinsHUDView->GetNumCoinsShown() + value;
    // The balance may have been shown while these were still on their way.
    SetCoins(ProgressionHandler::Exists() ? std::min(shown, ProgressionHandler::Instance()->GetNumCoins()) : shown,
             animate);
}

void MainMenuMetaController::FlyCoins(int amount, std::optional<Vector2> from, Action<> onComplete)
{
    Action<int> onCollect;
    onCollect.Add(this, &MainMenuMetaController::CollectCoins);
    // Added after the caller's own callbacks. Since CoinsCompleted checks the state, this does no
    // harm when coins fly at other times.
    onComplete.Add(this, &MainMenuMetaController::CoinsCompleted);
    if (amount > 0 && RewardUIManager::Instance &&
        RewardUIManager::Instance->SpawnCoinReward(StatDescriptions::DEFAULT_REWARDS_KEY, amount, std::move(onCollect),
                                                   onComplete, from, nullptr, true))
        return;
    // No coins are in flight, so the true balance is shown and completion reported at once;
    // callers get their callback either way.
    UpdateCoinsText();
    onComplete();
}

void MainMenuMetaController::AddToStarText(int value, bool animate)
{
    if (_starsHUDView)
        _starsHUDView->SetStarsText(_starsHUDView->GetNumStarsShown() + value, animate);
}

void MainMenuMetaController::SpendStars(int cost)
{
    if (_starsHUDView)
        _starsHUDView->SpendStar(cost);
}

void MainMenuMetaController::OnIAPUpdateUI()
{
    if (NewLivesTimerManager::Instance)
        NewLivesTimerManager::Instance->UpdateState();
    // Shows full totals even if rewards are still flying, which is why AddToCoinText caps its sum
    // at the balance.
    ShowTotals();
}

void MainMenuMetaController::FlourishLevelButton()
{
    if (_levelButtonFlourish)
        _levelButtonFlourish->Play(true, true);
}

void MainMenuMetaController::FlourishIdleButton()
{
    if (_idleButtonFlourish)
        _idleButtonFlourish->Play(true, true);
}

void MainMenuMetaController::UpdateProfileHUDView()
{
    if (_profileHUDView)
        _profileHUDView->SetProfileIcon();
}
}
