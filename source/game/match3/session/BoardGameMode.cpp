/*
 * Loads a level, brings the board in and clears the way for play. LoadAndInitialize gets the
 * config and BuildLevel sets up menu, board, goals and counters; PrepareEntrance then picks one of
 * three flows for board and tutorial. They meet in DoDelayTasks, which opens the menu and hands
 * out the start boosters once the board is shown and no lesson is left. _initFlow tells the
 * callbacks which flow is running, and _hasBegun keeps that last step from happening twice in an
 * attempt. AwakenMode must come first, since BuildLevel reads GameSettings.
 */
#include "BoardGameMode.h"

#include "CharacterUIController.h"
#include "Match3GameSettings.h"

#include "engine/core/Log.h"
#include "game/levelframe/items/BoostManager.h"
#include "game/levelframe/items/PowerupManager.h"
#include "game/common/modes/GameModeRuntimeManager.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/WinStreakManager.h"
#include "game/levelframe/AnimatedCharacterUI.h"
#include "game/common/utilities/Utilities.h"
#include "game/match3/analytics/Match3AnalyticsManager.h"
#include "game/match3/board/AnimateBoard.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/boosts/Match3WinStreakABTest.h"
#include "game/match3/boosts/Match3WinStreakManager.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/match3/board/Tile.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/pieces/Piece.h"
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/TutorialTargetName.h"

#include <algorithm>

namespace Match3
{
// Loading.

void BoardGameMode::AwakenMode()
{
    GameSettings = Common::GameModeSettings::GetSettings<Match3GameSettings>(GetGameName());
    if (GameSettings && _backgroundImage)
        _backgroundImage->SetImage(GameSettings->BackgroundImage);
}

// The work is done in one go before the single wait. When LoadConfig yields nothing, IsLoaded
// isn't set here, and Update checks that flag before it touches the config.
Routine BoardGameMode::LoadAndInitialize()
{
    Instance = this;
    GameModeBase::Instance = this;
    RetryCount = 0;
    ReloadCount = 0;
    _config = LoadConfig();
    if (_config)
        BuildLevel();
    else
        _frame.LeaveUnopened(_levelIndex);
    co_await NextFrame{};
}

void BoardGameMode::BuildLevel()
{
    _frame.CreateMenu(GameSettings->InGameSettingsPrefab, _settingsButton, _inGameSettingsUICamera, uiRoot);
    CreateWinStreakManager();
    HintSystemEnabled = GameSettings->HintSystemEnabled;
    if (TutorialManager::Instance)
        TutorialManager::Instance->Initialize(GetGameName() + "TutorialDescriptions");
    if (AnimatedCharacterUI* character = CharacterUIController::GetCharacter())
        character->Initialize(_levelIndex, _inRandomMode, false);
    Board::Instance->Init(_config);

    // ReloadGame restores the thresholds from these copies by index, so they are kept in the order
    // of the config's goals.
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
    PrepareEntrance();
    SetUpPowerups();
    // Set last, because Update begins to read the config, the goals and the counters as soon as it
    // is true.
    IsLoaded = true;
}

void BoardGameMode::CreateWinStreakManager()
{
    const Asset<Template>& alternate = GameSettings->WinStreakAlternateManagerPrefab;
    const bool isAlternate = Match3WinStreakABTest::UseAlternateSystem() && alternate;
    if (const Asset<Template>& manager = isAlternate ? alternate : GameSettings->WinStreakManagerPrefab)
        Object::Create(*manager, GetObject().GetParent());
}

void BoardGameMode::SetUpPowerups()
{
    _frame.SetUpPowerups(_levelIndex, Action<>{}, Action<>{}, GameSettings->PowerupShopPopup,
                         GameSettings->AddButtonGraphic);
}

void BoardGameMode::StartMode()
{
    Board::Instance->BoardView->SetTileBorders();
    _onStartAction();
}

// The entrance, and the tutorial that follows it or leads through it.

BoardGameMode::InitializationFlow BoardGameMode::GetInitFlow() const
{
    const Common::TutorialKit::TutorialGameInfo& tutorial = _config->TutorialGameInfo;
    const bool areFirstSteps = Utilities::ToUpper(_config->LevelName) == "LEVEL1"; // always taught
    const bool isWanted = GameSettings->EnableTutorials || areFirstSteps;
    if (!TutorialManager::Instance || !isWanted || _inRandomMode || !tutorial.TriggerOnStart ||
        TutorialManager::Instance->IsLearned(tutorial.Name))
        return InitializationFlow::NoTutorial;
    // A negative stage means that the tutorial waits for the board. From 0 up, the tutorial starts
    // first and the board comes in when that stage begins.
    return tutorial.DelayStartUntilTutorialStage < 0 ? InitializationFlow::TutorialAfterAnimate
                                                     : InitializationFlow::TutorialControlsAnimate;
}

void BoardGameMode::PrepareEntrance()
{
    // Listen before ShowBoard: an entrance that ended at once would otherwise go unnoticed.
    AnimateBoard::Instance->Done.Add(this, &BoardGameMode::OnBoardShown);
    ListenToTutorial();
    if (_initFlow != InitializationFlow::TutorialControlsAnimate)
        return ShowBoard();
    // The listener has to be in place before StartTutorial, or a stage that begins right on
    // loading would be missed and the board would not come in.
    TutorialManager::Instance->TutorialStageStartAddListener(_config->TutorialGameInfo.DelayStartUntilTutorialStage,
                                                             To(&BoardGameMode::ShowBoard));
    StartTutorial();
}

void BoardGameMode::ListenToTutorial()
{
    _initFlow = GetInitFlow();
    if (_initFlow == InitializationFlow::NoTutorial)
        return;
    TutorialManager::Instance->TutorialEndAddListener(To(&BoardGameMode::OnTutorialEnd));
}

void BoardGameMode::StartTutorial()
{
    TutorialManager::Instance->SetSubjects(FindSubjects());
    // When the tutorial controls the entrance, a failed load still reaches ShowBoard through
    // OnTutorialEnd, because the board hasn't been shown yet.
    if (!TutorialManager::Instance->Load(_config->TutorialGameInfo.Name, false))
        OnTutorialEnd(); // the level must not wait for what never begins
}

void BoardGameMode::ShowBoard()
{
    AnimateBoard::Instance->InitialShowBoard();
    Board::Instance->BoardView->InitialShowUI();
}

void BoardGameMode::OnBoardShown()
{
    // In the controlling flow the tutorial is made to move on, now that the board is there. If it
    // isn't running, because it was skipped or because ReloadGame doesn't start it, play begins
    // directly.
    if (_initFlow == InitializationFlow::TutorialAfterAnimate)
        StartTutorial();
    else if (_initFlow == InitializationFlow::TutorialControlsAnimate && TutorialManager::Instance->IsTutorialRunning)
        TutorialManager::Instance->DoManualAdvance();
    else
        DoDelayTasks();
}

void BoardGameMode::OnTutorialEnd()
{
    PutPowerupBack(); // whoever skipped its lesson didn't ask for it
    // A tutorial that ends before the entrance has to bring the board in itself; OnBoardShown then
    // goes on to DoDelayTasks.
    if (AnimateBoard::Instance->HasBoardBeenShown())
        DoDelayTasks();
    else
        ShowBoard();
}

// The enum names match the keys that FindSubjects builds with NameOf. The pattern covers Tile_0_0
// to Tile_9_9; Tile_10_2 would not fit.
AT_START(Common::TutorialKit::TutorialTargets::AddEach<PieceType>() &&
         Common::TutorialKit::TutorialTargets::AddEach<ObstacleType>() &&
         Common::TutorialKit::TutorialTargets::Add({"Tile_[0-9]_[0-9]"}));

// The first of each kind. What fills several tiles is shown whole.
Common::TutorialKit::TutorialSubjects BoardGameMode::FindSubjects()
{
    Common::TutorialKit::TutorialSubjects subjects;
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
    {
        // try_emplace leaves an existing entry alone, so a kind keeps the first tile in the order
        // of GetAllTiles. An obstacle with four Tiles is entered with its own object, one with a
        // single tile with that tile's.
        Object& place = tile->GetObject();
        if (tile->Piece)
            subjects.try_emplace(NameOf(tile->Piece->GetPieceType()), &place);
        for (const Ref<Obstacle>& obstacle : tile->GetObstacles())
            subjects.try_emplace(NameOf(obstacle->GetObstacleType()),
                                 obstacle->Tiles.size() > 1 ? &obstacle->GetObject() : &place);
    }
    return subjects;
}

// True means that a lesson has started, with OnTutorialEnd as its callback. FindNext is asked
// first, so _initFlow stays as it is when there is nothing to teach.
bool BoardGameMode::TeachNews()
{
    TutorialManager* teacher = TutorialManager::Instance;
    if (!teacher)
        return false;
    teacher->SetSubjects(FindSubjects());
    if (teacher->FindNext({}, _levelIndex).empty())
        return false;
    _initFlow = InitializationFlow::TutorialAfterAnimate;
    return teacher->TeachNext({}, _levelIndex, To(&BoardGameMode::OnTutorialEnd), false);
}

// Once per attempt, when the board has made its entrance and the tutorial is over.
void BoardGameMode::DoDelayTasks()
{
    // The end of a lesson leads back here and asks for the next, so lessons follow one another
    // until none is left. With no goals remaining the level is already won, and no lesson is
    // begun.
    if (!_hasBegun && HasGoalsRemaining() && TeachNews())
        return;
    if (std::exchange(_hasBegun, true))
        return; // a tutorial that was skipped during the entrance
    _frame.ActivateMenu(To(&BoardGameMode::OnSettingsQuit));
    if (Common::PowerupManager::Instance)
        Common::PowerupManager::Instance->FinishDoUnlock();
    if (HasGoalsRemaining()) // the taught move may have won the level: its end goes on undisturbed
        GiveStartBonuses();
}

// Boosters chosen in the menu or bought with a continue; on the first attempt the win streak's gift follows.
void BoardGameMode::GiveStartBonuses()
{
    Common::InGameStats* stats = Common::InGameStats::Instance;
    Common::BoostManager* boosts = Common::BoostManager::Instance;
    if (!stats || !boosts)
        return;
    // ResumeGame raises RetryCount before it calls this, so a continue doesn't add the listener
    // again. It is added before StartBoosts so that the gift can't miss the end of the spawning.
    if (Match3WinStreakManager::Instance && RetryCount == 0)
        boosts->OnCompleteSpawnAddListener(Match3WinStreakManager::Instance.Get(),
                                           &Match3WinStreakManager::GiveStreakBonus);
    boosts->StartBoosts(stats->TakeBoosters());
}

Routine BoardGameMode::ShutdownAndUnload()
{
    // What bursts after a win may add to the goals again: a result that is recorded stands.
    const bool hasResult = EndGameManager::Instance && EndGameManager::Instance->HasResult;
    // Leaving an undecided level ends the win streak. _config is tested first, because
    // DidPlayerWin reads the goals through it.
    if (_config && !hasResult && !DidPlayerWin() && Common::WinStreakManager::Instance)
        Common::WinStreakManager::Instance->SetWinStreak(false);
    IsLoaded = false;
    co_await NextFrame{};
}

int BoardGameMode::GetTotalMoves() const
{
    if (_config)
        return _config->TotalMoves;
    Log::Error("No level config file");
    return -1;
}

GameModeBase::LevelDifficulty BoardGameMode::GetLevelDifficulty()
{
    return static_cast<LevelDifficulty>(_config->LevelDifficulty);
}

// The settings menu of the level.

Action<> BoardGameMode::To(void (BoardGameMode::*operation)())
{
    Action<> action;
    action.Add(this, operation);
    return action;
}

void BoardGameMode::OnSettingsQuit()
{
    if (Match3AnalyticsManager::Instance)
        Match3AnalyticsManager::Instance->SendLevelAttempt(Match3AnalyticsManager::AttemptOutcomeType::ABORT);
    RequestQuitToMenu();
}
}
