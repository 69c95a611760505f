/*
 * Holds back the result until the board has been quiet for an unbroken stretch, or until the
 * longest wait is over. Leave then decides once between win and loss, prepares the matching side,
 * stores the outcome and enters the fanfare or the out-of-moves state. The order inside Leave
 * matters, because the stored progress has to include what the preparation adds.
 */
#include "WaitForRestEndGameState.h"

#include "EndGameManager.h"
#include "FanfareEndGameState.h"
#include "OutOfMovesEndGameState.h"

#include "engine/core/Log.h"
#include "engine/world/Clock.h"
#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/WinStreakManager.h"
#include "game/levelframe/AnimatedCharacterUI.h"
#include "game/levelframe/InGameSettingsMenuController.h"
#include "game/levelframe/StillCounts.h"
#include "game/events/manager/EventManager.h"
#include "game/match3/analytics/Match3AnalyticsManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/boosts/Match3WinStreakABTest.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/session/CharacterUIController.h"
#include "game/match3/session/GameModeMatch3.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::WaitForRestEndGameState)

namespace Match3
{
namespace
{
void SetWinStreak(bool didWin)
{
    if (Common::WinStreakManager::Instance)
        Common::WinStreakManager::Instance->SetWinStreak(didWin);
    // Read after the streak was updated, so that the event manager gets the multiplier state that
    // follows this result.
    if (Common::EventManager::Instance)
        Common::EventManager::Instance->WinStreakMultiplierActive = Match3WinStreakABTest::MultiplierActive();
}
}

void WaitForRestEndGameState::OnEnter()
{
    _timeUntilStateProgression = _timeToStateProgression;
    _timeWaited = 0;
}

void WaitForRestEndGameState::OnStateUpdate()
{
    // Counts every frame, busy or not, and is reset only on entry. This is what bounds the wait.
    _timeWaited += Clock::GetFrameTime();
    // Any unrest refills the countdown. With 0.5 to wait, 0.4 of quiet followed by one busy frame
    // means starting again from 0.5.
    if (IsBoardAtRest())
        _timeUntilStateProgression -= Clock::GetFrameTime();
    else
        _timeUntilStateProgression = _timeToStateProgression;

    if (_timeUntilStateProgression <= 0)
        return Leave();
    // Reached only while the board has not been quiet long enough. At the limit the state logs
    // what is still busy and leaves anyway.
    if (_timeWaited < _longestWait)
        return;
    ReportWhatIsBusy();
    Leave();
}

bool WaitForRestEndGameState::IsBoardAtRest()
{
    const BoardView& view = *Board::Instance->BoardView;
    // Resting tiles are not enough: powerups may still be firing or forming, obstacles exploding,
    // or collected things flying to a counter that decides the level.
    return std::ranges::all_of(Board::Instance->GetAllTiles(),
                               [](const Ref<Tile>& tile) { return tile->IsAtRest(); }) &&
           !view.FiringDiscoPowerups() && !view.FiringNonDiscoPowerups() && !view.FormingPowerups() &&
           !view.HasExplodingObstacles() && !Common::StillCounts::IsAny();
}

void WaitForRestEndGameState::ReportWhatIsBusy()
{
    const BoardView& view = *Board::Instance->BoardView;
    // Repeats the test of IsBoardAtRest as a count, so the log tells how many tiles held things
    // up.
    const auto moving =
        std::ranges::count_if(Board::Instance->GetAllTiles(), [](const Ref<Tile>& tile) { return !tile->IsAtRest(); });
    Log::Warning("The board did not settle: {} tiles busy, firing {}, forming {}, obstacles exploding {}, flying {}",
                 moving, view.HasFiringPowerups(), view.FormingPowerups(), view.HasExplodingObstacles(),
                 Common::StillCounts::IsAny());
}

void WaitForRestEndGameState::Leave()
{
    if (PieceCollectionManager::Instance)
        PieceCollectionManager::Instance->OnEndGameSequenceStart();
    if (Common::InGameSettingsMenuController::Instance)
        Common::InGameSettingsMenuController::Instance->OnCloseSettings();

    _endGameManager->HasResult = true;
    // ForceWin overrides the goals, so DidPlayerWin is asked only when it is not set.
    const bool hasWon = _endGameManager->ForceWin || GameModeBase::Instance->DidPlayerWin();
    // Must precede FinishLevel, as PrepareWin sets statistics and event progress that belong to
    // this level.
    hasWon ? PrepareWin() : PrepareLoss();
    if (Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->FinishLevel(_endGameManager->ProgressionKey, hasWon);
    if (hasWon)
        _stateMachine->SetState<FanfareEndGameState>();
    else
        _stateMachine->SetState<OutOfMovesEndGameState>();
}

void WaitForRestEndGameState::PrepareWin()
{
    _endGameManager->HasWon = true;
    if (AnimatedCharacterUI* character = CharacterUIController::GetCharacter())
        character->DoWin();
    SetWinStreak(true);
    _endGameManager->SetUpSpawnData(); // its events count for the progress stored below
    _endGameManager->PromiseReward();
    if (Common::InGameStats* level = Common::InGameStats::Instance)
        level->StatsCache.Set("CompleteLevels", 1);
    if (Common::EventManager::Instance)
        Common::EventManager::Instance->SaveLastLevelEventProgress(
            NameOf(GameModeBase::Instance->GetLevelDifficulty()));
    // A missing GameModeMatch3 counts as not the first try, and so does any reload.
    const bool isFirstTry = GameModeMatch3::Instance && GameModeMatch3::Instance->ReloadCount == 0;
    if (isFirstTry && Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->AddProfileStatValue(Common::ProfileStatType::FIRST_TRY_WINS, 1);
    if (Match3AnalyticsManager::Instance)
        Match3AnalyticsManager::Instance->SendLevelAttempt(Match3AnalyticsManager::AttemptOutcomeType::WIN);
}

void WaitForRestEndGameState::PrepareLoss()
{
    // Unlike PrepareWin, this sends no level attempt. ShowContinueDialogEndGameState::OnEndGame
    // reports the loss once the player declines to go on.
    SetWinStreak(false);
    if (AnimatedCharacterUI* character = CharacterUIController::GetCharacter())
        character->DoLose();
}
}
