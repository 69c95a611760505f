#include "GameModeMatch3.h"

#include "AnimatedCharacterUI.h"
#include "CharacterUIController.h"
#include "LevelDifficultyUISwapper.h"
#include "Match3GameSettings.h"

#include "engine/core/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/CanvasGroup.h"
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
#include "game/common/ui/level/InGameSettingsMenuController.h"
#include "game/common/ui/screen/BackgroundImage.h"
#include "game/match3/analytics/Match3AnalyticsManager.h"
#include "game/match3/analytics/StatDescriptions.h"
#include "game/match3/board/AnimateBoard.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/boosts/BonusPlacing.h"
#include "game/match3/boosts/Match3WinStreakABTest.h"
#include "game/match3/boosts/Match3WinStreakManager.h"
#include "game/match3/ending/EndGameManager.h"
#include "game/match3/input/HandlePlayerClicks.h"
#include "game/tutorial/TutorialManager.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::GameModeMatch3)

namespace Match3
{
// Loading.

void GameModeMatch3::AwakenMode()
{
    GameSettings = Common::GameModeSettings::GetSettings<Match3GameSettings>(GAME_MODE);
    if (GameSettings && _backgroundImage)
        _backgroundImage->SetImage(GameSettings->BackgroundImage);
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
        _levelIndex =
            runtime.CustomLevelIndex > 0 ? runtime.CustomLevelIndex : progression.GetLevelsCompleted(GAME_MODE) + 1;
        _inRandomMode = IsRandomMode();
        if (_inRandomMode)
            _levelIndex = progression.GetRandomLevel();
    }
    const std::string variant = runtime.GameModeVariant.value_or("");
    _config = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GAME_MODE, _levelIndex, variant);
    if (!_config)
        return false;
    _config->TotalMoves = ABTesting_LevelData::AdjustMoveCount(_levelIndex - 1, _config->TotalMoves);
    return true;
}

bool GameModeMatch3::IsRandomMode() const
{
    return Common::ProgressionHandler::Exists() && Common::ProgressionHandler::Instance()->IsInRandomMode(GAME_MODE);
}

void GameModeMatch3::BuildLevel()
{
    CreateSettingsMenu();
    CreateWinStreakManager();
    HintSystemEnabled = GameSettings->HintSystemEnabled;
    if (TutorialManager::Instance)
        TutorialManager::Instance->Initialize(std::string(GAME_MODE) + "TutorialDescriptions");
    if (AnimatedCharacterUI* character = CharacterUIController::GetCharacter())
        character->Initialize(_levelIndex, _inRandomMode, false);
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
    PrepareEntrance();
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
    _onStartAction();
}

// The entrance, and the tutorial that follows it or leads through it.

GameModeMatch3::InitializationFlow GameModeMatch3::GetInitFlow() const
{
    const Common::TutorialKit::TutorialGameInfo& tutorial = _config->TutorialGameInfo;
    std::string name = _config->LevelName;
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::toupper(letter); });
    const bool isWanted = GameSettings->EnableTutorials || name == "LEVEL1"; // the first steps are always taught
    if (!TutorialManager::Instance || !isWanted || _inRandomMode || !tutorial.TriggerOnStart ||
        TutorialManager::Instance->IsLearned(tutorial.Name))
        return InitializationFlow::NoTutorial;
    return tutorial.DelayStartUntilTutorialStage < 0 ? InitializationFlow::TutorialAfterAnimate
                                                     : InitializationFlow::TutorialControlsAnimate;
}

void GameModeMatch3::PrepareEntrance()
{
    AnimateBoard::Instance->Done.Add(this, &GameModeMatch3::OnBoardShown);
    ListenToTutorial();
    if (_initFlow != InitializationFlow::TutorialControlsAnimate)
        return ShowBoard();
    TutorialManager::Instance->TutorialStageStartAddListener(_config->TutorialGameInfo.DelayStartUntilTutorialStage,
                                                             To(&GameModeMatch3::ShowBoard));
    StartTutorial();
}

void GameModeMatch3::ListenToTutorial()
{
    _initFlow = GetInitFlow();
    if (_initFlow == InitializationFlow::NoTutorial)
        return;
    TutorialManager::Instance->TutorialBeginAddListener(To(&GameModeMatch3::OnTutorialBegin));
    TutorialManager::Instance->TutorialEndAddListener(To(&GameModeMatch3::OnTutorialEnd));
}

void GameModeMatch3::StartTutorial()
{
    if (!TutorialManager::Instance->Load(_config->TutorialGameInfo.Name, false))
        OnTutorialEnd(); // the level must not wait for what never begins
}

void GameModeMatch3::ShowBoard()
{
    AnimateBoard::Instance->InitialShowBoard();
    Board::Instance->BoardView->InitialShowUI();
}

void GameModeMatch3::OnBoardShown()
{
    if (_initFlow == InitializationFlow::TutorialAfterAnimate)
        StartTutorial();
    else if (_initFlow == InitializationFlow::TutorialControlsAnimate && TutorialManager::Instance->IsTutorialRunning)
        TutorialManager::Instance->DoManualAdvance();
    else
        DoDelayTasks();
}

void GameModeMatch3::OnTutorialBegin()
{
    HandlePlayerClicks::Instance->OnResumeGame();
    TogglePowerups(false);
}

void GameModeMatch3::OnTutorialEnd()
{
    if (AnimateBoard::Instance->HasBoardBeenShown())
        DoDelayTasks();
    else
        ShowBoard();
}

// Once per attempt, when the board has made its entrance and the tutorial is over.
void GameModeMatch3::DoDelayTasks()
{
    if (std::exchange(_hasBegun, true))
        return; // a tutorial that was skipped during the entrance
    SetUpSettingsMenu();
    if (Common::PowerupManager::Instance)
        Common::PowerupManager::Instance->FinishDoUnlock();
    if (!HasGoalsRemaining())
        return; // the taught move has won the level, and its end goes on undisturbed
    if (_initFlow != InitializationFlow::NoTutorial)
        HandlePlayerClicks::Instance->OnPauseGame();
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

// The settings menu of the level.

void GameModeMatch3::CreateSettingsMenu()
{
    _settingsButton->IsInteractable = false; // until the board has been shown
    if (Common::InGameSettingsMenuController::Instance)
        return;
    if (!GameSettings->InGameSettingsPrefab)
        return Log::Warning("No In Game Settings prefab set in the Match3GameSettings. "
                            "Not setting up In Game Settings");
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
    menu->SetUp(To(&GameModeMatch3::OnSettingsQuit));
    menu->AddSettingsOpenListener(To(&GameModeMatch3::OnSettingsOpen));
    menu->AddSettingsCloseListener(To(&GameModeMatch3::OnSettingsClose));
}

Action<> GameModeMatch3::To(void (GameModeMatch3::*operation)())
{
    Action<> action;
    action.Add(this, operation);
    return action;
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
