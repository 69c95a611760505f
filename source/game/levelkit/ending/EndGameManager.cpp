/*
 * Leads the player through the states after a level: a loss goes to the out-of-moves state, a win
 * through fanfare and coins to the complete dialog. Init fills the states, then Run picks the
 * first one. Money and display are separate: PayForMoves pays the player ahead, while the tally
 * grows as coins land or at once through AwardCoinsImmediate.
 */
#include "EndGameManager.h"

#include "AwardCoinsEndGameState.h"
#include "FanfareEndGameState.h"
#include "OutOfMovesEndGameState.h"
#include "ShowContinueDialogEndGameState.h"
#include "ShowLevelCompleteDialogEndGameState.h"
#include "ShowRetryDialogEndGameState.h"

#include "game/common/progression/InGameStats.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/common/progression/StatDescriptions.h"
#include "game/common/ui/Parts.h"
#include "game/levelkit/coins/AwardCoins.h"

REGISTER_COMPONENT(EndGameManager)

void EndGameManager::OnCreated()
{
    Instance = this;
    HideDarkenScreen();
}

void EndGameManager::Init(int movesRemaining, const GoalImages& goalImages, CoreKit::GameModeInterface* gameMode,
                          const std::vector<GoalDescription>& goals)
{
    if (AwardCoins::Instance)
        AwardCoins::Instance->MovesRemaining = std::max(movesRemaining, 0);
    if (auto* retry = _stateMachine->GetState<ShowRetryDialogEndGameState>())
        retry->GoalDescriptions = goals;
    if (auto* award = _stateMachine->GetState<AwardCoinsEndGameState>())
    {
        award->GoalImages = goalImages;
        award->GameMode = gameMode;
    }
}

void EndGameManager::Run(bool levelWon, const Action<>& callback)
{
    _callback = callback;
    LevelWon = levelWon;
    if (!levelWon)
        return _stateMachine->SetState<OutOfMovesEndGameState>();
    // Conclude may have paid already; this pays only for moves that were not covered then.
    if (AwardCoins::Instance)
        PayForMoves(AwardCoins::Instance->MovesRemaining);
    _stateMachine->SetState<FanfareEndGameState>();
}

// The coins that fly add to the level's tally, which the menu counts up afterwards.
void EndGameManager::PayForMoves(int movesRemaining)
{
    if (!AwardCoins::Instance || !Common::ProgressionHandler::Exists())
        return;
    AwardCoins::Instance->MovesRemaining = std::max(movesRemaining, 0);
    // After 5 paid moves a second call with 5 pays nothing, and one with 7 pays for 2, which is 8
    // coins.
    const int unpaid = std::max(movesRemaining - _paidMoves, 0);
    _paidMoves += unpaid;
    Common::ProgressionHandler::Instance()->PayCoinsInAdvance(unpaid * AwardCoins::COINS_PER_MOVE);
}

bool EndGameManager::SpeaksOfGoals()
{
    // Without a running ending the state is null, both casts fail and the answer is false.
    const Common::State* state = IsRunning() ? Instance->_stateMachine->CurrentState.Get() : nullptr;
    return dynamic_cast<const ShowContinueDialogEndGameState*>(state) ||
           dynamic_cast<const ShowLevelCompleteDialogEndGameState*>(state);
}

void EndGameManager::SkipFanfare()
{
    if (dynamic_cast<const FanfareEndGameState*>(_stateMachine->CurrentState.Get()) && AwardCoins::Instance)
        _stateMachine->SetState<AwardCoinsEndGameState>(); // the bar shows the coins all the same
    // Read anew, so one call can go from the fanfare through the coin state to the dialog. In
    // other states nothing is skipped.
    const Common::State* state = _stateMachine->CurrentState;
    if (!dynamic_cast<const FanfareEndGameState*>(state) && !dynamic_cast<const AwardCoinsEndGameState*>(state))
        return;
    // Must come before AwardCoinsImmediate, which zeroes the number of moves this loop counts by.
    if (AwardCoins::Instance)
        AwardCoins::Instance->ClearMoves();
    AwardCoinsImmediate();
    _stateMachine->SetState<ShowLevelCompleteDialogEndGameState>();
}

void EndGameManager::AwardCoinsImmediate()
{
    if (!AwardCoins::Instance)
        return;
    AwardCoins::Instance->Stop();
    // Only moves not yet turned into coins are added: of 5 with 2 coins started, 3 * 4 = 12, while
    // those two bring their own 8. A second call finds 0.
    const int moves = std::exchange(AwardCoins::Instance->MovesRemaining, 0);
    if (Common::InGameStats::Instance)
        Common::InGameStats::Instance->StatsCache.Increment(Common::StatDescriptions::NUM_COINS,
                                                            moves * AwardCoins::COINS_PER_MOVE);
}

// A player who quits during the celebration finds the whole award in the menu's count, too.
void EndGameManager::OnDestroyed()
{
    // Nothing is paid for a lost level, so nothing may be added; MovesRemaining starts at 1 and
    // would otherwise count if the ending goes before Init.
    if (_paidMoves > 0)
        AwardCoinsImmediate();
}

void EndGameManager::ShowDarkenScreen()
{
    Common::Show(_darkOverlay, true);
}

void EndGameManager::HideDarkenScreen()
{
    Common::Show(_darkOverlay, false);
}
