/*
 * Carries a level from the choice of its number to its ending, on behalf of the modes that derive
 * from it. Menu and powerups go through the shared frame, lessons through the tutorial manager,
 * and wins through the progression handler. At the end AwaitWin may promise the win, Conclude
 * stores the result and creates the ending, and RunEnding plays it, so Conclude has to come before
 * RunEnding. Most of the managers are optional, and a step whose manager is absent is left out.
 */
#include "LevelKitMode.h"

#include "engine/drawing/Camera.h"
#include "engine/interface/Button.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/LoadLevelConfig.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/scenes/LoadingManager.h"
#include "game/common/sound/SoundManager.h"
#include "game/levelframe/AnimatedCharacterUI.h"
#include "game/levelframe/InGameSettingsMenuController.h"
#include "game/levelkit/coins/AwardCoins.h"
#include "game/levelkit/ending/EndGameManager.h"
#include "game/levelkit/powerups/InGamePowerups.h"
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/TutorialTargetName.h"

using Common::InGameSettingsMenuController;
using Common::ProgressionHandler;

Routine LevelKitMode::ShutdownAndUnload()
{
    co_await NextFrame{};
}

void LevelKitMode::ReloadGame()
{
    const std::string scene = GetGameName();
    if (Common::LoadingManager::Instance)
        Common::LoadingManager::Instance->SwapScenes(scene, scene, scene, false);
}

void LevelKitMode::SkipFanfare()
{
    // Conclude creates the manager, so before the level is decided only the sound is stopped.
    if (_endGameManager)
        _endGameManager->SkipFanfare();
    if (SoundManager::SoundManager::Exists())
        SoundManager::SoundManager::Instance()->Stop("you_win");
}

// Which level.

void LevelKitMode::LoadLevelIndex()
{
    // Without stored progress the level stays the one it was, 1 from the start.
    if (!ProgressionHandler::Exists())
        return;
    const std::string mode = GetGameName();
    _levelIndex = ProgressionHandler::Instance()->GetLevelsCompleted(mode) + 1;
    if (Common::LoadLevelConfig::HasLevel(mode, _levelIndex))
        return;
    // With 10 levels, index 11 becomes 10 % 10 + 1 = 1 and index 12 becomes 2. Without any level
    // the index stays as it is, which also avoids a division by zero.
    if (const int levels = GetMaxLevelFile(); levels > 0)
        _levelIndex = (_levelIndex - 1) % levels + 1; // after the last one they come again
}

int LevelKitMode::GetMaxLevelFile()
{
    return Common::LoadLevelConfig::CountLevels(GetGameName());
}

void LevelKitMode::LeaveUnopened()
{
    _frame.LeaveUnopened(_levelIndex);
}

// Its menu and its powerups.

void LevelKitMode::SetUpPowerups()
{
    _frame.SetUpPowerups(_levelIndex, Action<>{}, Action<>{}, Action<>{});
}

void LevelKitMode::CreateSettingsMenu(const Asset<Template>& prefab)
{
    _frame.CreateMenu(prefab, _settingsButton, _uiCamera, uiRoot);
}

void LevelKitMode::ActivateSettingsMenu()
{
    _frame.ActivateMenu(To(&LevelKitMode::OnEndGameComplete));
}

// Also ends the use of a powerup, so that none stays in hand once the level is decided. It needs
// the settings button to be set.
void LevelKitMode::CloseControls() const
{
    _settingsButton->IsInteractable = false;
    Common::LevelFrame::Close();
    if (InGamePowerups::Instance)
        InGamePowerups::Instance->OnPowerupComplete();
}

void LevelKitMode::OpenControls() const
{
    // The button opens again only if there is a menu for it to open.
    _settingsButton->IsInteractable = static_cast<bool>(InGameSettingsMenuController::Instance);
}

// What it teaches.

AT_START(Common::TutorialKit::TutorialTargets::Add({"POWERUP?"}));

void LevelKitMode::LoadTutorials()
{
    if (TutorialManager::Instance)
        TutorialManager::Instance->Initialize(GetGameName() + "TutorialDescriptions");
}

// Takes the subjects by value, so the powerups are added to its own copy, which is then handed on.
// A new powerup with number 3 gets the key POWERUP3.
void LevelKitMode::ShowNews(Common::TutorialKit::TutorialSubjects onTheTable)
{
    if (!TutorialManager::Instance)
        return;
    if (Common::PowerupManager::Instance)
        for (const Common::PowerupUI* powerup : Common::PowerupManager::Instance->GetNewPowerups())
            onTheTable["POWERUP" + std::to_string(powerup->GetNumber())] = &powerup->GetObject();
    TutorialManager::Instance->SetSubjects(std::move(onTheTable));
}

bool LevelKitMode::HasMoreToTeach(const Common::TutorialKit::TutorialGameInfo& own) const
{
    return TutorialManager::Instance && !TutorialManager::Instance->FindNext(own, _levelIndex).empty();
}

// False means that no lesson began; without a tutorial manager onEnd is not called either.
bool LevelKitMode::TeachNext(const Common::TutorialKit::TutorialGameInfo& own, const Action<>& onEnd) const
{
    return TutorialManager::Instance && TutorialManager::Instance->TeachNext(own, _levelIndex, onEnd, true);
}

// What it brings.

Common::StatsCache* LevelKitMode::GetTally()
{
    return Common::InGameStats::Instance ? &Common::InGameStats::Instance->StatsCache : nullptr;
}

void LevelKitMode::AwaitWin(bool areGoalsMet, int coinReward)
{
    // Acts only when the answer changes, so it can be called each frame: of false, true, true,
    // false only the second and the last do anything.
    if (std::exchange(_isWinPromised, areGoalsMet) == areGoalsMet)
        return;
    areGoalsMet ? CloseControls() : OpenControls();
    if (!ProgressionHandler::Exists())
        return;
    // The promise includes the moves left at this moment: a reward of 20 with 5 moves makes 20 + 5
    // * 4 = 40.
    if (areGoalsMet)
        ProgressionHandler::Instance()->PromiseWin(ProgressionHandler::GetProgressKey(GetGameName()),
                                                   coinReward + GetMovesRemaining() * AwardCoins::COINS_PER_MOVE);
    else
        ProgressionHandler::Instance()->TakeBackWin();
}

void LevelKitMode::Conclude(bool playerWon, int coinReward, const Template& ending)
{
    CloseControls();
    if (_character)
        playerWon ? _character->DoWin() : _character->DoLose();
    // The ending must exist before the moves are paid below, since its manager remembers how many
    // it has paid for.
    _endGameManager = Object::Create(ending).Get<EndGameManager>();
    _endGameManager->LevelWon = playerWon; // few moves are no worry any more
    if (ProgressionHandler::Exists())
        ProgressionHandler::Instance()->FinishLevel(ProgressionHandler::GetProgressKey(GetGameName()), playerWon,
                                                    coinReward);
    // FinishLevel gets only the reward of the level; the moves are paid on top. Run asks for the
    // same payment again, and the manager then pays just the difference.
    if (playerWon)
        _endGameManager->PayForMoves(GetMovesRemaining());
}

void LevelKitMode::RunEnding(bool playerWon, const GoalImages& images, const std::vector<GoalDescription>& goals)
{
    // Init comes first because Run enters states that use the images, goals and moves it hands
    // over.
    _endGameManager->Init(GetMovesRemaining(), images, this, goals);
    _endGameManager->Run(playerWon, To(&LevelKitMode::OnEndGameComplete));
}
