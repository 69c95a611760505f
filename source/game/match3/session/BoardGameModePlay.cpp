/*
 * Runs a level once it is built: counts moves and goals, decides whether the level is won, and
 * leads to the ending, a continue or a fresh attempt. Update is the driver: it settles _isWon
 * first, because the controls depend on it, and once moves or goals have run out it counts down to
 * EndGame. Goals are judged by GoalsManager's current values against the config's thresholds, so a
 * win can be withdrawn while the board still moves. When EndGameManager has a result, Update
 * stands still.
 */
#include "BoardGameMode.h"

#include "CharacterUIController.h"
#include "Match3GameSettings.h"

#include "engine/core/Log.h"
#include "engine/world/Clock.h"
#include "game/levelframe/items/BoostManager.h"
#include "game/levelframe/items/PowerupManager.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/events/manager/EventManager.h"
#include "game/levelframe/AnimatedCharacterUI.h"
#include "game/match3/analytics/Match3AnalyticsManager.h"
#include "game/match3/board/AnimateBoard.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/boosts/Match3WinStreakManager.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>
#include <utility>

namespace Match3
{
namespace
{
// Falls below zero when more was collected than asked: 12 of 10 gives -2. Callers therefore test
// for above 0 or not, rather than for equality.
int CountRemaining(const LevelGoal& goal)
{
    return goal.GetThreshold() - GoalsManager::Instance->GetCurrentVal(goal.GetGoalType(), goal.GetColorPieceType());
}
}

// Goals.

bool BoardGameMode::IsInfinitePlayLevel() const
{
    return _config && _config->GetGoal(GoalType::COIN);
}

bool BoardGameMode::HasGoalsRemaining() const
{
    // A coin level has goals remaining for good, which is why DidPlayerWin and UpdateWin ask for
    // the infinite level separately.
    return IsInfinitePlayLevel() ||
           std::ranges::any_of(_config->Goals, [](const LevelGoal& goal) { return CountRemaining(goal) > 0; });
}

bool BoardGameMode::HasGoalRemaining(GoalType goalType, PieceType pieceType)
{
    if (goalType == GoalType::COIN)
        return true;
    // A goal of the exact color is tried first, then one for DISCO. Within a color the search runs
    // backwards, so of two goals of the same kind and color the later one decides, even if the
    // earlier is still open.
    for (const PieceType color : {pieceType, PieceType::DISCO})
        for (auto goal = _config->Goals.rbegin(); goal != _config->Goals.rend(); ++goal)
            if (goal->GetGoalType() == goalType && goal->GetColorPieceType() == color)
                return CountRemaining(*goal) > 0;
    return false;
}

std::optional<std::vector<LevelGoal>> BoardGameMode::GetRemainingGoals()
{
    // No value stands for a level that isn't ended by goals; an empty list means that the goals
    // are met.
    if (IsInfinitePlayLevel())
        return std::nullopt;
    std::vector<LevelGoal> remaining;
    std::ranges::copy_if(_config->Goals, std::back_inserter(remaining),
                         [](const LevelGoal& goal) { return CountRemaining(goal) > 0; });
    return remaining;
}

std::vector<GameModeBase::LevelGoalWithStatus> BoardGameMode::GetGoalsWithStatus()
{
    std::vector<LevelGoalWithStatus> goals;
    for (const LevelGoal& goal : _config->Goals)
        goals.push_back({goal, CountRemaining(goal) <= 0});
    return goals;
}

bool BoardGameMode::ContainsGoal(const Goal& checkGoal)
{
    return _config && std::ranges::any_of(_config->Goals,
                                          [&](const LevelGoal& goal) {
                                              return goal.GetGoalType() == checkGoal.GoalType &&
                                                     goal.GetColorPieceType() == checkGoal.ColorType;
                                          });
}

// Play.

void BoardGameMode::AddMovesRemaining(int moves)
{
    _movesRemaining += moves;
    ShowFewMoves();
}

void BoardGameMode::ShowFewMoves()
{
    AnimatedCharacterUI* character = CharacterUIController::GetCharacter();
    // Tests for equality, so the reaction comes as the count lands on the value: with a value of 5
    // it comes on the step from 6 to 5 and not at 4. Added moves can land on it too.
    if (character && _movesRemaining == GameSettings->LowMovesValue && !IsBonusLevel())
        character->DoLowMoves();
}

bool BoardGameMode::IsOver() const
{
    return _isWon || EndGameManager::Instance;
}

bool BoardGameMode::HasBegun() const
{
    return _hasBegun || (TutorialManager::Instance && TutorialManager::Instance->IsTutorialRunning);
}

bool BoardGameMode::IsPaused() const
{
    const Common::PowerupManager* powerups = Common::PowerupManager::Instance;
    const Common::BoostManager* boosters = Common::BoostManager::Instance;
    const Match3WinStreakManager* winStreak = Match3WinStreakManager::Instance;
    return (powerups && powerups->IsShopOpen()) || (boosters && boosters->IsPlacing()) ||
           (winStreak && winStreak->IsServing());
}

bool BoardGameMode::MayUsePowerups() const
{
    // A move in progress already counts as spent: with 1 move left and 1 in progress there is none
    // for a powerup.
    return HasMovesRemaining() && HandlePlayerClicks::Instance->MayTakeConsumable();
}

int BoardGameMode::GetPowerupInHand() const
{
    const HandlePlayerClicks* hand = HandlePlayerClicks::Instance;
    return hand ? hand->GetConsumableInHand() : 0;
}

void BoardGameMode::PutPowerupBack()
{
    HandlePlayerClicks::Instance->CloseConsumable();
}

void BoardGameMode::OnInProgressMoveComplete()
{
    // ReloadGame sets the count to 0, and a move that reports its end after that must not make it
    // -1, which HasMovesRemaining would take for an extra move.
    _movesInProgress = std::max(_movesInProgress - 1, 0);
}

void BoardGameMode::OnMoveComplete(Piece* movedPiece, Piece* swappedPiece, PieceType swappedPieceType)
{
    // Goes through the virtual OnMove, so a mode may count otherwise; ShowFewMoves has to come
    // after it to see the new count.
    OnMove();
    if (Common::BoostManager::Instance)
        Common::BoostManager::Instance->DoDelayedBoosts();
    if (Match3WinStreakManager::Instance)
        Match3WinStreakManager::Instance->DoDelayedStreakBonus();
    ShowFewMoves();
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->OnMoveComplete(movedPiece, swappedPiece, swappedPieceType);
}

void BoardGameMode::Update()
{
    if (!IsLoaded)
    {
        _timeToNextScene = _timeBeforeLeavingScene;
        return;
    }
    if (EndGameManager::Instance && EndGameManager::Instance->HasResult)
        return;
    UpdateWin();
    UpdateControls();
    AnnounceCompletedGoals();
    if (_movesRemaining >= 1 && HasGoalsRemaining())
    {
        // Refills the countdown and tells from the old value whether it was running: with 5
        // seconds set, an old 4.98 means yes and an untouched 5 means no.
        const bool wasOver = std::exchange(_timeToNextScene, _timeBeforeLeavingScene) < _timeBeforeLeavingScene;
        if (wasOver && EndGameManager::Instance) // a goal has grown
            EndGameManager::Instance->Hide();
        return;
    }
    AnimatedCharacterUI* character = CharacterUIController::GetCharacter();
    // The timer is full until the first frame time is taken off, so DoIdle isn't called throughout
    // the countdown.
    if (character && _timeToNextScene == _timeBeforeLeavingScene && DidPlayerWin())
        character->DoIdle();
    _timeToNextScene -= Clock::GetFrameTime();
    if (_timeToNextScene <= 0)
        EndGame(false);
}

void BoardGameMode::UpdateWin()
{
    const bool wasWon = _isWon;
    _isWon = IsInfinitePlayLevel() ? _movesRemaining < 1 : !HasGoalsRemaining();
    // Repeated in each frame of the win, so that the promise keeps up with what the falling board
    // still collects. Taking it back happens once, at the change.
    if (_isWon)
        PromiseWin();
    else if (wasWon)
        TakeBackWin();
}

// The board may still fall for seconds, and collect. Who leaves the game now finds the level won, with as many coins as
// if he had skipped the celebration. What the moves left over would take from the board for an event is luck, and not
// promised.
void BoardGameMode::PromiseWin()
{
    if (Common::InGameStats::Instance)
        Common::InGameStats::Instance->StatsCache.Set("CompleteLevels", 1);
    if (Common::EventManager::Instance)
        Common::EventManager::Instance->SaveLastLevelEventProgress(NameOf(GetLevelDifficulty()));
    if (Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->PromiseWin(Common::ProgressionHandler::GetProgressKey(GetGameName()),
                                                           EndGameManager::GetSureReward());
}

// Undoes the three steps of PromiseWin one for one; a step added there needs its counterpart here.
void BoardGameMode::TakeBackWin()
{
    if (Common::InGameStats::Instance)
        Common::InGameStats::Instance->StatsCache.Set("CompleteLevels", 0);
    if (Common::EventManager::Instance)
        Common::EventManager::Instance->ForgetLastLevelEventProgress();
    if (Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->TakeBackWin();
}

// The level is decided: who quit now, or skipped the celebration by a slip, would lose what is won.
void BoardGameMode::UpdateControls()
{
    // The exchange returns the old state, so Close runs at the change to over and not in each
    // frame after it. If the win is withdrawn before an ending exists, the controls come back.
    const bool isOver = IsOver();
    if (std::exchange(_controls->IsInteractable, !isOver) && isOver)
        Common::LevelFrame::Close();
}

void BoardGameMode::AnnounceCompletedGoals()
{
    for (LevelGoal& goal : _config->Goals)
    {
        // Completed stays set when a goal grows again, so its sound plays once per attempt. Coin
        // goals don't get past this line, since HasGoalRemaining is true for them.
        if (goal.Completed || HasGoalRemaining(goal.GetGoalType(), goal.GetColorPieceType()))
            continue;
        // These still spread grass.
        if (goal.GetGoalType() == GoalType::GRASS && (HasGoalRemaining(GoalType::BUSH, PieceType::NONE) ||
                                                      HasGoalRemaining(GoalType::POTTEDPLANT, PieceType::NONE)))
            continue;
        goal.Completed = true;
        // With three goals the count goes 2, 1, 0, and the third call passes true.
        PlayGoalCompletedSound(--_numGoalsRemaining <= 0);
    }
}

void BoardGameMode::PlayGoalCompletedSound(bool /*isLastGoal*/)
{
    SoundManager::SoundManager::TryPlay("goal_completed");
}

void BoardGameMode::EndGame(bool forceWin)
{
    if (EndGameManager::Instance)
        return;
    if (!GameSettings->EndGameManagerPrefab)
    {
        Log::Warning("No end game manager prefab");
        return RequestQuitToMenu();
    }
    auto& ending = *Object::Create(*GameSettings->EndGameManagerPrefab).Get<EndGameManager>();
    ending.ForceWin = forceWin;
    ending.ProgressionKey = Common::ProgressionHandler::GetProgressKey(GetGameName());
    Action<> complete;
    complete.Add(this, &BoardGameMode::RequestQuitToMenu);
    ending.SetCompleteCallback(complete);
}

void BoardGameMode::ResumeGame()
{
    ++RetryCount;
    if (Match3AnalyticsManager::Instance)
        Match3AnalyticsManager::Instance->AddContinueUsed();
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->OnResumeGame();
    if (AnimatedCharacterUI* character = CharacterUIController::GetCharacter())
        IsBonusLevel() || _movesRemaining > GameSettings->LowMovesValue ? character->DoIdle() : character->DoLowMoves();
    GiveStartBonuses();
}

void BoardGameMode::ReloadGame()
{
    ++ReloadCount;
    if (Common::InGameStats::Instance)
        Common::InGameStats::Instance->BeginAttempt(GetGameName());
    IsLoaded = false;
    RetryCount = 0;
    if (Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->ResetCachedWinStreaks();

    for (std::size_t index = 0; index < _config->Goals.size(); ++index)
    {
        // Takes back whatever the attempt added to the thresholds; the copies lie in the same
        // order.
        _config->Goals[index].SetThreshold(_goalsDeepCopy[index].GetThreshold());
        _config->Goals[index].Completed = false;
    }
    _numGoalsRemaining = static_cast<int>(_config->Goals.size());
    _movesRemaining = _config->TotalMoves;
    _movesInProgress = 0;
    SendLevelRetryAnalytics();
    if (AnimatedCharacterUI* character = CharacterUIController::GetCharacter())
        character->Initialize(_levelIndex, _inRandomMode, true);

    // Cleared before StartMode, which runs _onStartAction again.
    ClearOnStartAction();
    Board::Instance->Clear();
    Board::Instance->Init(_config);
    StartMode();
    if (Match3AnalyticsManager::Instance)
        Match3AnalyticsManager::Instance->CreateNewPayload();
    SetUpPowerups();
    // Both this and _initFlow are settled before Redo: OnBoardShown reads the flow, and
    // DoDelayTasks would hand out no boosters if _hasBegun were still true.
    _hasBegun = false;
    ListenToTutorial();
    AnimateBoard::Instance->Redo();
    SoundManager::SoundManager::TryPlay("level_intro");
    IsLoaded = true;
}
}
