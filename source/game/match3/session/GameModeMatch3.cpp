#include "GameModeMatch3.h"

#include "LevelDifficultyUISwapper.h"
#include "LevelGoalsUI.h"
#include "Match3GameSettings.h"

#include "engine/Camera.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Widgets.h"
#include "game/common/config/ABTesting_LevelData.h"
#include "game/common/items/BoostManager.h"
#include "game/common/items/PowerupManager.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/progression/WinStreakManager.h"
#include "game/common/sound/SoundManager.h"
#include "game/common/ui/level/InGameSettingsMenuController.h"
#include "game/match3/analytics/Match3AnalyticsManager.h"
#include "game/match3/analytics/StatDescriptions.h"
#include "game/match3/board/AnimateBoard.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/boosts/BonusPlacing.h"
#include "game/match3/boosts/Match3BoostManager.h"
#include "game/match3/boosts/Match3WinStreakABTest.h"
#include "game/match3/boosts/Match3WinStreakManager.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/goals/GoalsManager.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/match3/matching/Match3HintManager.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::GameModeMatch3)

namespace Match3
{
namespace
{
int CountRemaining(const LevelGoal& goal)
{
    return goal.GetThreshold() -
           GoalsManager::Instance->GetCurrentVal(goal.GetGoalType(), goal.GetColorPieceType());
}
}

// Loading.

void GameModeMatch3::AwakenMode()
{
    GameSettings = Common::GameModeSettings::GetSettings<Match3GameSettings>(GAME_MODE);
}

Routine GameModeMatch3::LoadAndInitialize()
{
    Instance = this;
    GameModeBase::Instance = this;
    RetryCount = 0;
    ReloadCount = 0;
    if (LoadConfig())
        BuildLevel();
    else
        RequestQuitToMenu();
    co_await NextFrame{};
}

bool GameModeMatch3::LoadConfig()
{
    auto& runtime = *CoreKit::GameModeRuntimeManager::Instance;
    if (Common::ProgressionHandler::Exists())
    {
        Common::ProgressionHandler& progression = *Common::ProgressionHandler::Instance();
        _levelIndex = runtime.CustomLevelIndex > 0 ? runtime.CustomLevelIndex
                                                   : progression.GetLevelsCompleted(GAME_MODE) + 1;
        _inRandomMode = progression.IsInRandomMode(GAME_MODE);
        if (_inRandomMode)
            _levelIndex = progression.GetRandomLevel();
    }
    const std::string variant = runtime.GameModeVariant.value_or("");
    _config = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GAME_MODE, _levelIndex, variant);
    if (!_config || !_config->Repair(std::to_string(_levelIndex)))
        return false;
    _config->TotalMoves = ABTesting_LevelData::AdjustMoveCount(_levelIndex - 1, _config->TotalMoves);
    return true;
}

void GameModeMatch3::BuildLevel()
{
    CreateSettingsMenu();
    CreateWinStreakManager();
    HintSystemEnabled = GameSettings->HintSystemEnabled;
    Board::Instance->Init(_config);

    _goalsDeepCopy.clear();
    for (const LevelGoal& goal : _config->Goals)
        _goalsDeepCopy.push_back(goal.DeepCopy());
    _numGoalsRemaining = static_cast<int>(_config->Goals.size());
    _movesRemaining = _config->TotalMoves;
    SendLevelStartAnalytics();
    if (Match3AnalyticsManager::Instance)
        Match3AnalyticsManager::Instance->CreateNewPayload();

    if (_levelDifficultyUISwapper && GameSettings->SkinUIForLevelDifficulty)
        _levelDifficultyUISwapper->SkinForDifficulty(GetLevelDifficulty());
    AnimateBoard::Instance->Done.Add(this, &GameModeMatch3::DoDelayTasks);
    AnimateBoard::Instance->InitialShowBoard();
    Board::Instance->BoardView->InitialShowUI();
    SetUpPowerups();
    IsLoaded = true;
}

void GameModeMatch3::CreateWinStreakManager()
{
    const Asset<Template>& alternate = GameSettings->WinStreakAlternateManagerPrefab;
    const bool isAlternate = Match3WinStreakABTest::UseAlternateSystem() && alternate;
    if (const Asset<Template>& manager = isAlternate ? alternate : GameSettings->WinStreakManagerPrefab)
        Object::Create(*manager, GetObject().GetParent());
}

void GameModeMatch3::SetUpPowerups()
{
    const auto* items = Common::GameModeSettings::GetBoosterAndPowerupGameModeSettings(GAME_MODE);
    if (!items || !Common::PowerupManager::Instance)
        return;
    Action<> onOpen;
    onOpen.Add(HandlePlayerClicks::Instance.Get(), &HandlePlayerClicks::OnPauseGame);
    Action<> onClose;
    onClose.Add(HandlePlayerClicks::Instance.Get(), &HandlePlayerClicks::OnResumeGame);
    Common::PowerupManager::Instance->Setup(*items, _levelIndex, onOpen, onClose, GameSettings->PowerupShopPopup,
                                            GameSettings->AddButtonGraphic);
}

void GameModeMatch3::StartMode()
{
    Board::Instance->BoardView->SetTileBorders();
    StartActions();
}

// Once per attempt, when the board has made its entrance.
void GameModeMatch3::DoDelayTasks()
{
    SetUpSettingsMenu();
    if (Common::PowerupManager::Instance)
        Common::PowerupManager::Instance->FinishDoUnlock();
    TogglePowerups(true);
    GiveStartBonuses();
    if (Common::InGameStats* stats = Common::InGameStats::Instance)
    {
        stats->ClearCache();
        stats->StatsCache.Set("GAME_TYPE", GAME_MODE);
    }
}

// Boosters chosen in the menu or bought with a continue; on the first attempt the win streak's gift follows.
void GameModeMatch3::GiveStartBonuses()
{
    Common::InGameStats* stats = Common::InGameStats::Instance;
    Common::BoostManager* boosts = Common::BoostManager::Instance;
    if (!stats || !boosts)
        return HandlePlayerClicks::Instance->OnResumeGame();

    if (Match3WinStreakManager::Instance && RetryCount == 0)
        boosts->OnCompleteSpawnAddListener(Match3WinStreakManager::Instance.Get(),
                                           &Match3WinStreakManager::GiveStreakBonus);
    else
        boosts->OnCompleteSpawnAddListener(this, &GameModeMatch3::ResumePlay);

    std::vector<std::string> chosen;
    for (int number = 1; number <= StatDescriptions::NUM_TYPES_OF_BOOSTS; ++number)
    {
        const std::string key = Common::StatDescriptions::NUM_BOOST + std::to_string(number);
        chosen.insert(chosen.end(), static_cast<std::size_t>(std::max(stats->StatsCache.Get(key, 0), 0)), key);
        stats->StatsCache.Set(key, 0);
    }
    boosts->StartBoosts(chosen);
}

void GameModeMatch3::ResumePlay()
{
    BonusPlacing::ResumePlay();
}

void GameModeMatch3::TogglePowerups(bool on)
{
    if (Common::PowerupManager::Instance)
        Common::PowerupManager::Instance->ToggleAllSelectables(on);
}

Routine GameModeMatch3::ShutdownAndUnload()
{
    // What bursts after a win may add to the goals again: a result that is recorded stands.
    const bool hasResult = EndGameManager::Instance && EndGameManager::Instance->HasResult;
    if (_config && !hasResult && !DidPlayerWin() && Common::WinStreakManager::Instance)
        Common::WinStreakManager::Instance->SetWinStreak(false);
    IsLoaded = false;
    co_await NextFrame{};
}

int GameModeMatch3::GetTotalMoves() const
{
    if (_config)
        return _config->TotalMoves;
    Log::Error("No match3 config file");
    return -1;
}

GameModeBase::LevelDifficulty GameModeMatch3::GetLevelDifficulty()
{
    return static_cast<LevelDifficulty>(_config->LevelDifficulty);
}

// Goals.

bool GameModeMatch3::IsInfinitePlayLevel() const
{
    return _config && _config->GetGoal(GoalType::COIN);
}

bool GameModeMatch3::HasGoalsRemaining()
{
    return IsInfinitePlayLevel() ||
           std::ranges::any_of(_config->Goals, [](const LevelGoal& goal) { return CountRemaining(goal) > 0; });
}

bool GameModeMatch3::HasGoalRemaining(GoalType goalType, PieceType pieceType)
{
    if (goalType == GoalType::COIN)
        return true;
    for (const PieceType color : {pieceType, PieceType::DISCO})
        for (auto goal = _config->Goals.rbegin(); goal != _config->Goals.rend(); ++goal)
            if (goal->GetGoalType() == goalType && goal->GetColorPieceType() == color)
                return CountRemaining(*goal) > 0;
    return false;
}

std::optional<std::vector<LevelGoal>> GameModeMatch3::GetRemainingGoals()
{
    if (IsInfinitePlayLevel())
        return std::nullopt;
    std::vector<LevelGoal> remaining;
    std::ranges::copy_if(_config->Goals, std::back_inserter(remaining),
                         [](const LevelGoal& goal) { return CountRemaining(goal) > 0; });
    return remaining;
}

std::vector<GameModeBase::LevelGoalWithStatus> GameModeMatch3::GetGoalsWithStatus()
{
    std::vector<LevelGoalWithStatus> goals;
    for (const LevelGoal& goal : _config->Goals)
        goals.push_back({goal, CountRemaining(goal) <= 0});
    return goals;
}

bool GameModeMatch3::ContainsGoal(const Goal& checkGoal)
{
    return _config && std::ranges::any_of(_config->Goals,
                                          [&](const LevelGoal& goal) {
                                              return goal.GetGoalType() == checkGoal.GoalType &&
                                                     goal.GetColorPieceType() == checkGoal.ColorType;
                                          });
}

// Play.

void GameModeMatch3::AddMovesRemaining(int moves)
{
    _movesRemaining += moves;
}

void GameModeMatch3::OnInProgressMoveComplete()
{
    _movesInProgress = std::max(_movesInProgress - 1, 0);
}

void GameModeMatch3::OnMoveComplete(Piece* movedPiece, Piece* swappedPiece, PieceType swappedPieceType)
{
    OnMove();
    if (!HasMovesRemaining())
        TogglePowerups(false);
    if (Common::BoostManager::Instance)
        Common::BoostManager::Instance->DoDelayedBoosts();
    if (Match3WinStreakManager::Instance)
        Match3WinStreakManager::Instance->DoDelayedStreakBonus();
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->OnMoveComplete(movedPiece, swappedPiece, swappedPieceType);
}

void GameModeMatch3::Update()
{
    if (!IsLoaded)
    {
        _timeToNextScene = _timeBeforeLeavingScene;
        return;
    }
    AnnounceCompletedGoals();
    if (_movesRemaining >= 1 && HasGoalsRemaining())
    {
        _timeToNextScene = _timeBeforeLeavingScene;
        return;
    }
    _timeToNextScene -= Clock::GetFrameTime();
    if (_timeToNextScene <= 0)
        EndGame(false);
}

void GameModeMatch3::AnnounceCompletedGoals()
{
    for (LevelGoal& goal : _config->Goals)
    {
        if (goal.Completed || HasGoalRemaining(goal.GetGoalType(), goal.GetColorPieceType()))
            continue;
        // These still spread grass.
        if (goal.GetGoalType() == GoalType::GRASS && (HasGoalRemaining(GoalType::BUSH, PieceType::NONE) ||
                                                      HasGoalRemaining(GoalType::POTTEDPLANT, PieceType::NONE)))
            continue;
        goal.Completed = true;
        const bool isLast = --_numGoalsRemaining <= 0;
        SoundManager::SoundManager::TryPlay(isLast ? "last_goal_completed" : "goal_completed");
    }
}

void GameModeMatch3::EndGame(bool forceWin)
{
    if (EndGameManager::Instance)
        return;
    if (!GameSettings->EndGameManagerPrefab)
    {
        Log::Warning("No end game manager prefab");
        return RequestQuitToMenu();
    }
    HandlePlayerClicks::Instance->OnEndGame();
    _settingsButton->IsInteractable = false; // a tap on it would skip the celebration
    auto& ending = *Object::Create(*GameSettings->EndGameManagerPrefab).Get<EndGameManager>();
    ending.ForceWin = forceWin;
    ending.ProgressionKey = StatDescriptions::MATCH3_LEVELS_COMPLETED;
    Action<> complete;
    complete.Add(this, &GameModeMatch3::RequestQuitToMenu);
    ending.SetCompleteCallback(complete);
}

void GameModeMatch3::ResumeGame()
{
    ++RetryCount;
    if (Match3AnalyticsManager::Instance)
        Match3AnalyticsManager::Instance->AddContinueUsed();
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->OnResumeGame();
    // Boosters that need a moment pause the game again, until they stand.
    HandlePlayerClicks::Instance->OnResumeGame();
    HandlePlayerClicks::Instance->OnMasterUnpauseGame();
    _settingsButton->IsInteractable = true;
    GiveStartBonuses();
}

void GameModeMatch3::ReloadGame()
{
    ++ReloadCount;
    IsLoaded = false;
    RetryCount = 0;
    if (Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->ResetCachedWinStreaks();
    HandlePlayerClicks::Instance->OnMasterUnpauseGame();

    for (std::size_t index = 0; index < _config->Goals.size(); ++index)
        _config->Goals[index].SetThreshold(_goalsDeepCopy[index].GetThreshold());
    _movesRemaining = _config->TotalMoves;
    _movesInProgress = 0;
    SendLevelRetryAnalytics();

    ClearOnStartAction();
    if (auto* boosts = dynamic_cast<Match3BoostManager*>(Common::BoostManager::Instance.Get()))
        boosts->Reset();
    if (Match3WinStreakManager::Instance)
        Match3WinStreakManager::Instance->Reset();
    if (Match3HintManager::Instance)
        Match3HintManager::Instance->Reset(); // it knows tiles of the old board
    Board::Instance->Clear();
    GoalsManager::Instance->Reset();
    LevelGoalsUI::Instance->Clear();
    Board::Instance->Init(_config);
    StartMode();
    if (Match3AnalyticsManager::Instance)
        Match3AnalyticsManager::Instance->CreateNewPayload();
    SetUpPowerups();
    AnimateBoard::Instance->Redo();
    IsLoaded = true;
}

// The settings menu of the level.

void GameModeMatch3::CreateSettingsMenu()
{
    _settingsButton->IsInteractable = false; // until the board has been shown
    if (Common::InGameSettingsMenuController::Instance)
        return;
    if (!GameSettings->InGameSettingsPrefab)
        return Log::Warning("No In Game Settings prefab set in the Match3GameSettings. Not setting up In Game Settings");
    Object& menu = Object::Create(*GameSettings->InGameSettingsPrefab, uiRoot);
    menu.Name = "InGameSettingsScreen";
    menu.Get<Common::InGameSettingsMenuController>()->Init(_inGameSettingsUICamera, 10,
                                                           _settingsButton->GetObject().GetRectangle());
}

void GameModeMatch3::SetUpSettingsMenu()
{
    Common::InGameSettingsMenuController* menu = Common::InGameSettingsMenuController::Instance;
    if (!menu)
        return;
    // Once per attempt: the button must not open it as often as the level was tried.
    _settingsButton->OnClick.Remove(menu, &Common::InGameSettingsMenuController::OnOpenSettings);
    _settingsButton->OnClick.Add(menu, &Common::InGameSettingsMenuController::OnOpenSettings);
    const auto call = [this](void (GameModeMatch3::*operation)())
    {
        Action<> action;
        action.Add(this, operation);
        return action;
    };
    menu->SetUp(call(&GameModeMatch3::OnSettingsQuit));
    menu->AddSettingsOpenListener(call(&GameModeMatch3::OnSettingsOpen));
    menu->AddSettingsCloseListener(call(&GameModeMatch3::OnSettingsClose));
}

void GameModeMatch3::OnSettingsOpen()
{
    HandlePlayerClicks::Instance->OnMasterPauseGame();
}

void GameModeMatch3::OnSettingsClose()
{
    HandlePlayerClicks::Instance->OnMasterUnpauseGame();
}

void GameModeMatch3::OnSettingsQuit()
{
    if (Match3AnalyticsManager::Instance)
        Match3AnalyticsManager::Instance->SendLevelAttempt(Match3AnalyticsManager::AttemptOutcomeType::ABORT);
    RequestQuitToMenu();
}
}
