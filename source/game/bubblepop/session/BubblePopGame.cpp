/*
 * Runs a level from loading to its result, as a state machine that UpdateMode drives.
 * LoadAndInitialize fits the view, reads the config and builds the board; StartMode gives the
 * boosts, after which OnBoosterComplete starts the launcher and picks the first state.
 * CurrentExecutionState is the method called on each unpaused frame: settling, play, won or lost,
 * and what follows. Both endings wait for the board to rest before EndLevel fixes the result, and
 * AddMovesRemaining can lead back to play.
 */
#include "BubblePopGame.h"

#include "BubblePopBoosterManager.h"

#include "engine/core/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Screen.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Input.h"
#include "game/bubblepop/board/BubbleController.h"
#include "game/bubblepop/board/BubblePopGameSettings.h"
#include "game/bubblepop/board/LevelController.h"
#include "game/bubblepop/board/StatDescriptions.h"
#include "game/bubblepop/hud/BubblePopLevelDifficultyUISwapper.h"
#include "game/bubblepop/hud/ProgressionUIController.h"
#include "game/bubblepop/launcher/ShooterObject.h"
#include "game/levelframe/items/PowerupManager.h"
#include "game/common/progression/GameModeSettings.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/levelframe/AnimatedCharacterUI.h"
#include "game/levelframe/StillCounts.h"
#include "game/levelkit/ending/EndGameManager.h"
#include "game/levelkit/goals/LevelGoalsUI.h"
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/TutorialTargetName.h"

#include <algorithm>

REGISTER_COMPONENT(BubblePop::BubblePopGame)

namespace BubblePop
{
namespace
{
constexpr float HALF_WIDTH = 6;       // of the playfield, from wall to wall
constexpr float LEAST_HEIGHT = 11.8f; // of what is seen between the bars
constexpr float CEILING_HEIGHT = 0.5f;
constexpr int FEW_SHOTS = 5;

}

// Loading.

void BubblePopGame::AwakenMode()
{
    _gameSettings = Common::GameModeSettings::GetSettings<BubblePopGameSettings>(GAME_MODE);
}

// The view is fitted first, as that tells the level controller where the top bar starts. Siblings
// are refreshed only after the level has put its bubbles in place. Without a config _isLoaded
// stays false, which keeps StartMode and the check for a win from reading it.
Routine BubblePopGame::LoadAndInitialize()
{
    FixScreenAspect();
    LevelControllerObj->ClampCeilingToTop();
    co_await NextFrame{};
    CurrentBubbleController->Initialize();
    co_await NextFrame{};
    if (!LoadConfig())
    {
        LeaveUnopened();
        co_return;
    }
    BuildLevel();
    co_await NextFrame{};
    CurrentBubbleController->RefreshSiblings();
    LoadTutorials();
    _isLoaded = true;
    co_await NextFrame{};
}

// Past the last level the numbers wrap around: with 10 levels, 11 gives 11 % 10 + 1 = 2, and 20
// gives 1. The count stops at the first gap in the numbering. Zero means that there is no level 1
// either.
int BubblePopGame::ChooseLevel(int wanted)
{
    using Common::LoadLevelConfig;
    if (LoadLevelConfig::HasLevel(GAME_MODE, wanted))
        return wanted;
    int count = 0;
    while (LoadLevelConfig::HasLevel(GAME_MODE, count + 1))
        ++count;
    return count > 0 ? wanted % count + 1 : 0;
}

bool BubblePopGame::LoadConfig()
{
    if (Common::ProgressionHandler::Exists())
        _levelIndex = Common::ProgressionHandler::Instance()->GetLevelsCompleted(GAME_MODE) + 1;
    _levelIndex = ChooseLevel(_levelIndex);
    // Zero is ChooseLevel's answer for no levels; nothing is read then.
    if (_levelIndex > 0)
        _config = Common::LoadLevelConfig::LoadLevel<LevelConfigFile>(GAME_MODE, _levelIndex);
    return _config != nullptr;
}

void BubblePopGame::BuildLevel()
{
    LevelController::LoadLevel(*_config, _levelIndex);
    SetUpPowerups();
}

// The bar's height times the canvas scale is its height in pixels: 200 at a scale of 1.5 on a
// screen of 2000 gives 0.15. A missing bar takes no room.
float BubblePopGame::GetShareOfScreen(const Rectangle* bar)
{
    return bar ? bar->GetSize().Y * Canvas::Of(bar->GetObject())->GetScale() / Screen::GetSize().Y : 0;
}

// The playfield fills the width. Where a wide window would leave it too low, it sees more beside it instead.
void BubblePopGame::FixScreenAspect()
{
    const Vector2 screen = Screen::GetSize();
    const float top = GetShareOfScreen(_topBar);
    const float bottom = GetShareOfScreen(_bottomBar);
    // At least a tenth, so that bars which cover the screen can't make the division below blow up.
    const float free = std::max(1 - top - bottom, 0.1f);
    // Size is half the visible height in world units. With bars of 0.1 and 0.15 the second term is
    // 11.8 / 0.75 / 2, about 7.9. A screen of 1080 by 1920 needs 10.7 for its width, which wins; a
    // square one needs only 6, so 7.9 is used.
    const float size = std::max(HALF_WIDTH * screen.Y / screen.X, LEAST_HEIGHT / free / 2);
    for (Camera* camera : {_uiCamera.Get(), Camera::GetMain()})
        if (camera)
            camera->Size = size;
    // Puts height 0 of the world at the upper edge of the bottom bar. With a size of 10 and a bar
    // of 0.15 the camera stands at 7, sees down to -3, and the bar covers 3.
    if (_bottomBar && Camera::GetMain())
        Camera::GetMain()->GetObject().SetPosition({0, size - bottom * 2 * size});
    // As a share of the screen's height, lowered by the ceiling's own: for a size of 10 and a bar
    // of 0.1 it is 1 - 0.1 - 0.025 = 0.875.
    if (_topBar)
        LevelControllerObj->SetStartOfTopUI(1 - top - CEILING_HEIGHT / (2 * size));
}

// The opening.

void BubblePopGame::StartMode()
{
    if (!_isLoaded)
        return; // on its way out
    // Idles while the boosts are given. It must not be left null, since UpdateMode takes that as
    // the wish to quit to the menu.
    CurrentExecutionState = &BubblePopGame::NoOpState;
    CreateSettingsMenu(_gameSettings->InGameSettingsPrefab);
    if (_levelDifficultyUISwapper)
        _levelDifficultyUISwapper->SkinForDifficulty(_config->GetLevelDifficulty());
    if (!GiveStartBonuses())
        OnBoosterComplete();
}

// False when there are no stats or no boost manager; StartMode then carries on by itself.
bool BubblePopGame::GiveStartBonuses()
{
    Common::InGameStats* stats = Common::InGameStats::Instance;
    Common::BoostManager* boosts = Common::BoostManager::Instance;
    if (!stats || !boosts)
        return false;
    if (BubblePopBoosterManager::Instance)
        BubblePopBoosterManager::Instance->Init(this);
    // Listens before starting, because an empty list of boosts is reported as complete within
    // StartBoosts.
    boosts->OnCompleteSpawnAddListener(this, &BubblePopGame::OnBoosterComplete);
    boosts->StartBoosts(stats->TakeBoosters());
    return true;
}

void BubblePopGame::OnBoosterComplete()
{
    CurrentShooterObj->StartShooter(_gameSettings->ShooterCastRadius);
    ProgressionUIController->StartMode();
    ShowMood();
    ShowNews(FindSubjects());
    const bool teaches = HasMoreToTeach(_config->TutorialGameInfo);
    // With lessons ahead, the board settles first and SettleState calls OnTutorialEnd later.
    // Without them play begins at once.
    CurrentExecutionState = teaches ? &BubblePopGame::SettleState : &BubblePopGame::NormalPlayState;
    if (!teaches)
        OnTutorialEnd();
}

AT_START(Common::TutorialKit::TutorialTargets::AddEach<DroppingObjectType>() &&
         Common::TutorialKit::TutorialTargets::Add({"Wood", "Metal", "Spike", "Lightning", "Firefly",
                                                    "BubbleObj-Basic-*[0-9]"}));

// By kind: each bubble and treat bears it in its name, as in "BubbleObj-Wood-3".
Common::TutorialKit::TutorialSubjects BubblePopGame::FindSubjects()
{
    Common::TutorialKit::TutorialSubjects subjects;
    const std::vector<Object*> things = BubbleController::GetLevelRoot()->GetChildren();
    for (Object* thing : things)
    {
        // In "BubbleObj-Wood-3" the kind starts at 10 and the next dash is at 14, which leaves
        // "Wood". Without a dash, find gives npos, adding one makes it 0, and the whole name is
        // the kind.
        const std::size_t kind = thing->Name.find('-') + 1;
        // The first thing of a kind stays its subject; later ones don't replace it.
        subjects.try_emplace(thing->Name.substr(kind, thing->Name.find('-', kind) - kind), thing);
    }
    // They come out of the top row.
    if (!things.empty() && LevelController::CurrentLevelControllerObj->IsGoalRunning<FireflyGoal>())
        subjects["Firefly"] = *std::ranges::min_element(
            things, {},
            [](const Object* thing)
            { return Distance(thing->GetLocalPosition(), LevelController::RawGridToGameGrid(5, 0)); });
    return subjects;
}

// Before a lesson the ceiling brings the bubbles to their height, and treats roll to where they stay.
void BubblePopGame::SettleState(float)
{
    // The launcher must be fed here too: IsReadyToShoot asks for a loaded bubble, so this state
    // would otherwise never end.
    FeedShooter();
    FixScreenAspect();
    if (LevelControllerObj->StartDelay > 0 || !IsReadyToShoot())
        return;
    // Set before the first lesson, as MayUsePowerups holds only in this state.
    CurrentExecutionState = &BubblePopGame::NormalPlayState;
    OnTutorialEnd();
}

void BubblePopGame::OnTutorialEnd()
{
    PutPowerupBack(); // whoever skipped its lesson didn't ask for it
    // Passes itself on as what to do after the lesson, so the lessons follow one another until
    // none is left. Only then do the settings menu and the pending unlock get their turn.
    if (TeachNext(_config->TutorialGameInfo, To(&BubblePopGame::OnTutorialEnd)))
        return;
    ActivateSettingsMenu();
    if (Common::PowerupManager::Instance)
        Common::PowerupManager::Instance->FinishDoUnlock();
}

// Play.

void BubblePopGame::UpdateMode(float deltaTime)
{
    // Stands before the check for a pause, so the bubbles are updated during one as well.
    CurrentBubbleController->UpdateBubbles(deltaTime);
    // GetCoinReward reads the config, which is there for certain only once the level is loaded.
    if (_isLoaded && !_isOver)
        AwaitWin(LevelControllerObj->AreGoalsComplete(), GetCoinReward());
    if (IsPaused())
        CurrentShooterObj->ResetInputState();
    else if (CurrentExecutionState)
        (this->*CurrentExecutionState)(deltaTime);
    else
        RequestQuitToMenu();
}

void BubblePopGame::NormalPlayState(float deltaTime)
{
    const bool isWon = LevelControllerObj->AreGoalsComplete();
    // The launcher learns that the game is decided before FeedShooter runs, and may still change
    // the board in this call.
    CurrentShooterObj->UpdateShooter(deltaTime, isWon || LevelControllerObj->DidPlayerFailed());
    FeedShooter();
    FixScreenAspect();
    ProgressionUIController->UpdateMode();
    ShowMood();

    // The last shot may bring the goal: won comes first.
    if (!IsBoardAtRest())
        return;
    // Asked anew, since isWon was read before the launcher's update.
    if (LevelControllerObj->AreGoalsComplete())
    {
        Log::Info("Game complete!");
        CurrentExecutionState = &BubblePopGame::EndGamePlayerWonState;
    }
    else if (LevelControllerObj->DidPlayerFailed())
    {
        Log::Info("Game FAILED!");
        CurrentExecutionState = &BubblePopGame::EndGamePlayerLostState;
    }
}

// Loads only onto a resting board, and no more once the goals are met or the shots are used up, so
// the launcher then stays empty.
void BubblePopGame::FeedShooter()
{
    if (!CurrentShooterObj->HasBubbleLoaded() && IsBoardAtRest() && !LevelControllerObj->AreGoalsComplete() &&
        GetShotsRemaining() > 0)
        CurrentShooterObj->LoadNextBubble(GetShotsRemaining(), LevelControllerObj->GetInitialBubble());
}

void BubblePopGame::ShowMood()
{
    if (!_character)
        return;
    if (GetShotsRemaining() <= FEW_SHOTS)
        _character->DoLowMoves();
    else
        _character->DoIdle();
}

bool BubblePopGame::IsBoardAtRest() const
{
    return CurrentBubbleController->IsStable() && LevelController::IsStable();
}

bool BubblePopGame::IsReadyToShoot() const
{
    return CurrentShooterObj->LoadedBubble() && CurrentShooterObj->HasBubbleLoaded() && IsBoardAtRest();
}

// Comparing the state rules out the settling before a lesson and the endings, even if the board
// rests and a bubble is loaded.
bool BubblePopGame::MayUsePowerups() const
{
    return CurrentExecutionState == &BubblePopGame::NormalPlayState && !IsPaused() && IsReadyToShoot();
}

int BubblePopGame::GetPowerupInHand() const
{
    return CurrentShooterObj ? CurrentShooterObj->GetLoadedPowerup() : 0;
}

void BubblePopGame::PutPowerupBack()
{
    CurrentShooterObj->UnloadPowerup();
}

// Stricter than MayUsePowerups: no touch may be under way at the launcher either.
bool BubblePopGame::IsPlayersTurn() const
{
    return MayUsePowerups() && CurrentShooterObj->IsInIdleState();
}

// The end.

void BubblePopGame::EndGame(bool forceWin)
{
    // Only picks the ending; the result is fixed in a later frame, when the board rests. Once the
    // level is over the call does nothing.
    if (!_isOver)
        CurrentExecutionState =
            forceWin ? &BubblePopGame::EndGamePlayerWonState : &BubblePopGame::EndGamePlayerLostState;
}

void BubblePopGame::EndGamePlayerWonState(float)
{
    if (!IsBoardAtRest())
        return;
    // Leaves this state before the ending runs, so that EndLevel is called once.
    CurrentExecutionState = &BubblePopGame::EndGameWinState;
    EndLevel(true);
    ProgressionUIController->HideGoals();
    if (::LevelGoalsUI::Instance)
        ::LevelGoalsUI::Instance->ShowReward(_gameSettings->GoalImages);
}

void BubblePopGame::EndGamePlayerLostState(float)
{
    if (!IsBoardAtRest() || Common::StillCounts::IsAny())
        return;
    // What was still moving may have met the last goal, so a loss, even a forced one, can yet turn
    // into a win.
    if (LevelControllerObj->AreGoalsComplete())
    {
        CurrentExecutionState = &BubblePopGame::EndGamePlayerWonState;
        return;
    }
    // Zeros replace whatever the tally held for these three, so a lost level brings no stars or
    // coins.
    if (Common::StatsCache* tally = GetTally())
    {
        tally->Set(StatDescriptions::BUBBLEPOP_LEVELS_COMPLETED, 0);
        tally->Set(Common::StatDescriptions::NUM_STARS, 0);
        tally->Set(Common::StatDescriptions::NUM_COINS, 0);
    }
    CurrentExecutionState = &BubblePopGame::NoOpState;
    EndLevel(false);
}

void BubblePopGame::EndLevel(bool hasWon)
{
    // From here on UpdateMode stops looking for a win and EndGame is ignored, until
    // AddMovesRemaining clears the flag.
    _isOver = true;
    _hasWon = hasWon;
    Conclude(hasWon, GetCoinReward(), *_endGameManagerPrefab);
    RunEnding(hasWon, _gameSettings->GoalImages,
              LevelControllerObj->GetGoalStatuses(ProgressionUIController->GetLevelGoalSpritePairs()));
}

int BubblePopGame::GetCoinReward() const
{
    return _gameSettings->GetCoinReward(_config->GetLevelDifficulty());
}

void BubblePopGame::EndGameWinState(float)
{
    // Waits for a new press.
    if (Input::WentDown())
        SkipFanfare();
}

void BubblePopGame::AddMovesRemaining(int moves)
{
    // The shots are added before play resumes, so that NormalPlayState finds the new count. Zero
    // or less still reaches the level controller but doesn't reopen a finished level.
    if (LevelControllerObj)
        LevelControllerObj->AddShotsRemaining(moves);
    if (moves <= 0)
        return;
    _isOver = false;
    OpenControls();
    CurrentExecutionState = &BubblePopGame::NormalPlayState;
}

// What others ask.

int BubblePopGame::GetShotsRemaining() const
{
    // Zero while there is no level controller; the questions about goals and time below keep to
    // the same habit.
    return LevelControllerObj ? LevelControllerObj->BubbleShotsRemaining : 0;
}

LevelGoal* BubblePopGame::GetGoalType() const
{
    return LevelControllerObj ? LevelControllerObj->GetTopLevelGoal() : nullptr;
}

int BubblePopGame::GetTotalGoalCount() const
{
    return LevelControllerObj ? LevelControllerObj->GetTopGoalRequirement() : 0;
}

int BubblePopGame::GetCurrentGoalCount() const
{
    return LevelControllerObj ? LevelControllerObj->GetTopGoalCurrentCount() : 0;
}

int BubblePopGame::GetScore() const
{
    return LevelController::GetCurrentScore();
}

int BubblePopGame::GetStarGoal(int starIndex) const
{
    // Minus one stands for a level without star goals. Otherwise the index is held in range: with
    // three goals, 5 gives the third and -1 the first.
    if (!_config || _config->StarGoals.empty())
        return -1;
    return _config->StarGoals[std::clamp(starIndex, 0, static_cast<int>(_config->StarGoals.size()) - 1)];
}

bool BubblePopGame::IsTimedGame() const
{
    return LevelControllerObj && LevelControllerObj->IsTimedLevel();
}

float BubblePopGame::GetTimeRemainingInSeconds() const
{
    return LevelControllerObj ? LevelControllerObj->GetTimeRemainingInSeconds() : 0;
}

void BubblePopGame::StoreLevelWon()
{
    // The counterpart of the zero that a loss writes.
    if (Common::StatsCache* tally = GetTally())
        tally->Set(StatDescriptions::BUBBLEPOP_LEVELS_COMPLETED, 1);
}

void BubblePopGame::ResetProgression(int newLevelNumberZeroBased)
{
    // A level number from zero equals the count of levels done before it: 4 makes LoadConfig ask
    // for level 5.
    if (Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->SetLevelsCompleted(GAME_MODE, newLevelNumberZeroBased);
}
}
