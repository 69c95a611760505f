/*
 * Runs one bingo level as a chain of states: intro, boosts, perhaps a tutorial, play and end.
 * StartMode loads the level and deals the cards; UpdateMode then moves the current state on, and
 * holds it while the game is paused or covered. In play, a frame may draw a ball and then judges
 * win, loss or mood. Specials and lessons take the state away from PLAYING, and OnPowerupComplete
 * and OnTutorialEnd give it back. A result goes through FinishLevel, which accepts only the first.
 */
#include "GameModeBingo.h"

#include "GoalsManager.h"
#include "engine/interface/Input.h"
#include "engine/world/Clock.h"
#include "engine/world/World.h"
#include "game/bingo/balls/BallNumberGenerator.h"
#include "game/bingo/balls/BingoBallsContainer.h"
#include "game/bingo/board/BoardManager.h"
#include "game/bingo/board/MultiboardSelection.h"
#include "game/bingo/specials/Special.h"
#include "game/bingo/specials/StreakManager.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/debug/DeveloperAids.h"
#include "game/shop/purchases/IAPDialogsController.h"
#include "game/startup/location/StateReverseLookupHandler.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/levelframe/AnimatedCharacterUI.h"
#include "game/levelframe/InGameSettingsMenuController.h"
#include "game/levelframe/StillCounts.h"
#include "game/levelkit/CameraAdjust.h"
#include "game/levelkit/boosts/BoostsManager.h"
#include "game/levelkit/goals/LevelGoalsUI.h"
#include "game/levelkit/powerups/InGamePowerups.h"
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/TutorialTargetName.h"

REGISTER_COMPONENT(Bingo::GameModeBingo)

namespace Bingo
{
namespace
{
constexpr int FewBalls = 5;
}

// Loading.

void GameModeBingo::AwakenMode()
{
    TableMode::AwakenMode();
    Instance = this;
    Settings = Common::GameModeSettings::GetSettings<BingoGameSettings>(GAME_MODE);
    // The settings menu is made only after the top bar's opening animation has reached its final
    // state, and a short pause more.
    _topUIAnimatorStateHandler->AddListener(TOP_UI_INITIAL_DONE_STATE, this,
                                            [this] { StartRoutine(DelayedCreateSettingsMenu()); });
}

Routine GameModeBingo::LoadAndInitialize()
{
    LoadLevelIndex();
    LoadTutorials();
    SetUpPowerups();
    co_await NextFrame{};
}

void GameModeBingo::StartMode()
{
    LoadLevelIndex();
    _config = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GAME_MODE, _levelIndex);
    // Nothing has been set up at this point, so the level can simply be left. Later code relies on
    // the settings, the config and at least one card being there.
    if (!Settings || !_config || _config->BoardDescriptions.empty())
        return LeaveUnopened();

    CurrentGameState = GameState::INTRO;
    BallNumberGenerator::Instance->OnBoardWeight = Settings->OnBoardWeight;
    BallNumberGenerator::Instance->OffBoardWeight = Settings->OffBoardWeight;
    _goalsUI->Init(_config->LevelGoals, Settings->GoalImages);
    GoalsManager::Instance->Init(_config->LevelGoals);
    BingoBallsContainer::Instance->BallsRemaining = _config->BallCount;
    ShowCards();
}

void GameModeBingo::ShowCards()
{
    // The cards must exist before the first can be shown.
    for (const BoardDescription& description : _config->BoardDescriptions)
        BoardManager::Instance->SpawnBoard(description);
    CameraAdjust::Instance->Run();
    BoardManager::Instance->ShowBoard(0);
    const int count = static_cast<int>(_config->BoardDescriptions.size());
    // The time for each ball depends on how many cards the player has to watch.
    BallTimer = Settings->GetBallTimer(count);
    MultiboardSelection::Instance->Initialize(count);
    // Both stay out of sight during the intro; UpdateIntro shows them.
    MultiboardSelection::Instance->Hide();
    StreakManager::Instance->Hide();
}

Routine GameModeBingo::DelayedCreateSettingsMenu()
{
    co_await Seconds{0.1};
    CreateSettingsMenu();
}

void GameModeBingo::CreateSettingsMenu()
{
    // The routine's delay leaves time for the level to end or for a menu to appear, so both are
    // checked again here.
    if (Common::InGameSettingsMenuController::Instance || !Settings || IsOver())
        return;
    LevelKitMode::CreateSettingsMenu(Settings->InGameSettingsPrefab);
    ActivateSettingsMenu();
}

// The opening.

void GameModeBingo::UpdateMode(float)
{
    if (IsPaused() && CurrentGameState == GameState::PLAYING) // what a powerup sent out goes on below the menu
        AwaitWin(IsGameWon(), GetCoinReward());
    // Holds the intro's clock, the wait for the boosts and play itself, all at once.
    if (IsPaused() || IsCovered())
        return;
    switch (CurrentGameState)
    {
    case GameState::INTRO: return UpdateIntro();
    case GameState::BOOSTS:
        // Asked every frame, since boosts take time to play out. Without a manager there is
        // nothing to wait for.
        if (!BoostsManager::Instance || BoostsManager::Instance->IsDone())
            BeginPlay();
        return;
    default: break;
    }
    if (Common::DebugMode::IsDebugMode() && Input::WasKeyPressed("O"))
        SpecialsManager::Instance->AddPowerup(SpecialsManager::SpecialType::GOLDEN_BALL);
    if (CurrentGameState == GameState::PLAYING)
        Play();
}

void GameModeBingo::UpdateIntro()
{
    _timeInIntro -= Clock::GetFrameTime();
    if (_timeInIntro > 0)
        return;
    // The boosts are applied once, on the frame that leaves INTRO; from the next frame on
    // UpdateMode only asks whether they are done.
    CurrentGameState = GameState::BOOSTS;
    if (BoostsManager::Instance)
        BoostsManager::Instance->ApplyBoosts();
    MultiboardSelection::Instance->Show();
    StreakManager::Instance->Show();
}

void GameModeBingo::BeginPlay()
{
    ShowNews(FindSubjects());
    // OnTutorialEnd also accepts the BOOSTS state, so with nothing to teach it leads straight into
    // play.
    if (!HasMoreToTeach(_config->TutorialGameInfo))
        return OnTutorialEnd();
    CurrentGameState = GameState::TUTORIAL;
    StartRoutine(DelayedStartTutorial());
}

void GameModeBingo::TeachNews()
{
    ShowNews(FindSubjects());
    // A lesson may interrupt plain play only, not a special or the end. The level's own lessons
    // are not passed, because the opening has dealt with them.
    if (CurrentGameState != GameState::PLAYING || !HasMoreToTeach({}))
        return;
    // Set before the routine's delay, so that no ball is drawn and none counts down in the
    // meantime.
    CurrentGameState = GameState::TUTORIAL;
    StartRoutine(DelayedStartTutorial());
}

// These names are the keys that FindSubjects fills in, so a new kind of subject has to be added in
// both places.
AT_START(Common::TutorialKit::TutorialTargets::AddEach<Tile::TileType>() &&
         Common::TutorialKit::TutorialTargets::AddEach<SpecialsManager::SpecialType>() &&
         Common::TutorialKit::TutorialTargets::Add({"CRATE", "CARDS", "LEFT_SQUARE", "RIGHT_SQUARE", "STREAK"}));

// On the card that lies on the table, and around it.
Common::TutorialKit::TutorialSubjects GameModeBingo::FindSubjects() const
{
    Common::TutorialKit::TutorialSubjects subjects;
    const Board& card = *BoardManager::Instance->GetCurrentBoard();
    // Keeps the first square of each kind and ignores later ones. A crated square counts as a
    // crate, whatever type lies under it.
    for (const Ref<Tile>& tile : card.Tiles)
        subjects.try_emplace(tile->Obstacle ? "CRATE" : NameOf(tile->Type), &tile->GetObject());
    // Swiping and choosing cards make sense only with several of them. On a card five wide, the
    // side squares are those in columns 0 and 4.
    if (BoardManager::Instance->Boards.size() > 1)
    {
        subjects["CARDS"] = &MultiboardSelection::Instance->GetOptions().at(1)->GetObject();
        subjects["LEFT_SQUARE"] = &card.GetTile(0, 1)->GetObject();
        subjects["RIGHT_SQUARE"] = &card.GetTile(card.Width - 1, 1)->GetObject();
    }
    subjects["STREAK"] = &StreakManager::Instance->GetObject();
    if (SpecialButton* gift = SpecialsManager::Instance->GetNewestButton())
        subjects[NameOf(gift->GetPowerup()->GetSpecialType())] = &gift->GetObject();
    return subjects;
}

Routine GameModeBingo::DelayedStartTutorial()
{
    co_await Seconds{0.3};
    while (IsPaused())
        co_await NextFrame{};
    // The goals may have been met during the wait. Returning to PLAYING lets the next call of Play
    // finish the level.
    if (IsGameWon()) // a gift is no news any more
    {
        CurrentGameState = GameState::PLAYING;
        co_return;
    }
    // Starts the first lesson too: in the TUTORIAL state this call asks for the next one before it
    // ends anything.
    OnTutorialEnd();
}

void GameModeBingo::OnTutorialEnd()
{
    if (CurrentGameState != GameState::TUTORIAL && CurrentGameState != GameState::BOOSTS)
        return; // it was another one's end
    // Passes itself as the callback, so it runs again after every lesson. Two lessons make three
    // calls: two that teach, and a last one that finds nothing and opens play.
    if (CurrentGameState == GameState::TUTORIAL &&
        TeachNext(_config->TutorialGameInfo, To(&GameModeBingo::OnTutorialEnd)))
        return;
    CurrentGameState = GameState::PLAYING;
    UnlockPowerups();
}

// Play.

void GameModeBingo::Play()
{
    if (ShouldAutodraw())
        BingoBallsContainer::Instance->Spawn();
    // The win is judged first, so a last ball that completes the goals wins the level although no
    // balls are left.
    if (IsGameWon())
        FinishLevel(true);
    else if (IsGameLost())
        FinishLevel(false);
    else
        ShowMood(); // one a frame: a worry would hide the cheer
}

bool GameModeBingo::ShouldAutodraw() const
{
    const BingoBallsContainer& balls = *BingoBallsContainer::Instance;
    // Keeps the draw still while a powerup is in hand, so that the player can aim in peace.
    if (!_config->AutodrawBalls || balls.BallsRemaining <= 0 || BallNumberGenerator::Instance->IsEmpty() ||
        InGamePowerups::HasActivePowerup())
        return false;
    const BingoBall* newest = balls.GetTopBall();
    // The first ball needs no predecessor. After that the newest one's timer must have started and
    // run out; checking only that it is not active would also pass for a ball whose timer has yet
    // to start, and the next would come too soon.
    return !newest || (newest->GetStreakTimer().HasStarted && !newest->GetStreakTimer().IsStreakTimerActive());
}

bool GameModeBingo::IsGameWon()
{
    return GoalsManager::Instance->AreAllGoalsComplete();
}

// Without a number to draw, the balls that are left are worth nothing.
bool GameModeBingo::IsGameLost() const
{
    const BingoBallsContainer& balls = *BingoBallsContainer::Instance;
    if (balls.BallsRemaining > 0 && !BallNumberGenerator::Instance->IsEmpty())
        return false;
    const BingoBall* newest = balls.GetTopBall();
    // The last ball still gives the player its full time: it has to be at rest with its timer over
    // before the level can be lost.
    const bool isCalled = !newest || (newest->IsAtRest() && !newest->GetStreakTimer().IsStreakTimerActive());
    // Anything still under way that may count holds the loss back.
    return isCalled && !Common::StillCounts::IsAny();
}

void GameModeBingo::ShowMood() const
{
    if (!_character)
        return;
    if (BingoBallsContainer::Instance->BallsRemaining <= FewBalls)
        _character->DoLowMoves();
    else
        _character->DoIdle();
}

int GameModeBingo::GetMovesRemaining()
{
    // May be asked before the ball container exists, and then answers zero.
    return BingoBallsContainer::Instance ? BingoBallsContainer::Instance->BallsRemaining : 0;
}

void GameModeBingo::IncrementMoves(int moves)
{
    BingoBallsContainer::Instance->BallsRemaining += moves;
}

void GameModeBingo::OnUsingPowerup()
{
    // Outside PLAYING, Play does not run: no ball is drawn and neither win nor loss is judged
    // until the special is finished.
    CurrentGameState = GameState::USING_POWERUP;
    BingoBallsContainer::Instance->Hide();
    SpecialsManager::Instance->Hide();
}

void GameModeBingo::OnPowerupComplete()
{
    // A special that ends late must not turn ENDGAME back into PLAYING, or the level could be
    // finished a second time.
    if (IsOver())
        return;
    CurrentGameState = GameState::PLAYING;
    BingoBallsContainer::Instance->Show();
    SpecialsManager::Instance->Show();
}

bool GameModeBingo::IsCountingDown() const
{
    return !IsPaused() && !IsCovered() && CurrentGameState != GameState::TUTORIAL &&
           !InGamePowerups::HasActivePowerup();
}

// By a notice that nobody can close, by the store's thanks, or while the player answers a message.
bool GameModeBingo::IsCovered()
{
    const StateReverseLookupHandler* location = StateReverseLookupHandler::Instance;
    const Common::IAPDialogsController* store = Common::IAPDialogsController::Instance;
    return !World::HasFocus() || (location && location->CoversGame()) || (store && store->IsShowingIAPDialog());
}

// The end.

void GameModeBingo::FinishLevel(bool playerWon)
{
    // The first result stands, whichever call comes later. The config is needed below for the
    // reward.
    if (IsOver() || !_config)
        return;
    // HasWon needs both this state and the flag, so they are set before EndLevel begins the
    // ending.
    CurrentGameState = GameState::ENDGAME;
    _hasWon = playerWon;
    SpecialsManager::Instance->PutDown();
    EndLevel(playerWon, GetCoinReward(), Settings->GoalImages);
}

void GameModeBingo::ClearTable()
{
    BingoBallsContainer::Instance->Hide();
    SpecialsManager::Instance->Hide();
    StreakManager::Instance->Hide();
}

int GameModeBingo::GetCoinReward() const
{
    return Settings->GetCoinReward(_config->GetDifficultyLevel());
}

void GameModeBingo::AddMovesRemaining(int moves)
{
    IncrementMoves(moves);
    // A negative number only takes balls away, as when they turn into coins. Otherwise play goes
    // on, and what ClearTable hid comes back.
    if (moves < 0)
        return;
    PlayOn();
    BingoBallsContainer::Instance->Show();
    SpecialsManager::Instance->Show();
    StreakManager::Instance->Show();
}
}
