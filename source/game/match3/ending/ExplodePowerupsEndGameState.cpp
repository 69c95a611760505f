/*
 * Bursts the powerups on the board one at a time and showers coins from each. An update looks for
 * the next one that is ready and breaks it; the manager passes explosions on to OnTileExploded,
 * which starts the shower. The step ends when the board has rested long enough, when the show's
 * time is up, or at a tap.
 */
#include "ExplodePowerupsEndGameState.h"

#include "EndGameManager.h"
#include "ShowLevelCompleteEndGameState.h"

#include "engine/core/Random.h"
#include "engine/world/Clock.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/goals/FlyingItems.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceFactory.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::ExplodePowerupsEndGameState)

namespace Match3
{
namespace
{
constexpr double TimeBetweenCoins = 0.1;
constexpr float CoinSpread = 0.25f; // around the middle of the tile
constexpr float TimeToSeeBlast = 0.4f;
}

void ExplodePowerupsEndGameState::OnEnter()
{
    PieceFactory::Instance->SetFanfareValidPieceTypes();
    const auto powerups = std::ranges::count_if(Board::Instance->GetAllTiles(), [](const Ref<Tile>& tile)
                                                { return tile->Piece && tile->Piece->IsPowerup(); });
    // The bursts get half of the show at most, which leaves time for what they set off. With the
    // defaults, 800 powerups follow each other every 500 / 800 = 0.625 seconds instead of every
    // second.
    _timeBetweenExplosions = GetPace(_timeBetweenExplosions, _longestShow / 2, static_cast<int>(powerups));
    _timeLeft = _longestShow;
    _timeUntilExplosion = _timeBetweenExplosions;
    _timeToProgress = _timeBeforeProgress;
}

void ExplodePowerupsEndGameState::OnStateUpdate()
{
    // SkipFanfare has already asked for the next state, so nothing more may start here.
    if (_endGameManager->DoSkip)
        return;
    if (WasTapped())
        return OnMouseClick();
    _timeLeft -= Clock::GetFrameTime();
    if (Board::Instance->BoardView->FiringDiscoPowerups())
        _timeLeft = std::max(_timeLeft, TimeToSeeBlast); // the best powerup isn't cut short
    if (_timeLeft <= 0)
        return _stateMachine->SetState<ShowLevelCompleteEndGameState>();
    // No new burst begins in the last moments, so the one before it can still be seen. While disco
    // powerups fire, the time is held at this limit and the board gets no further bursts from
    // here.
    if (_timeLeft <= TimeToSeeBlast)
        return;

    Piece* powerup = FindNextPowerup();
    // Runs on even when no powerup is ready, so one that becomes ready after a long gap can burst
    // at once.
    _timeUntilExplosion -= Clock::GetFrameTime();
    if (!powerup)
        return WaitForRest();
    _timeToProgress = _timeBeforeProgress;
    if (_timeUntilExplosion > 0)
        return;
    _timeUntilExplosion = _timeBetweenExplosions;
    powerup->OnBroken(true, PieceType::NONE, nullptr, nullptr);
}

void ExplodePowerupsEndGameState::OnMouseClick()
{
    _endGameManager->SkipFanfare();
}

// Null means that nothing can burst right now, not that no powerup is left: one that has just
// changed its type is passed over until it is old enough.
Piece* ExplodePowerupsEndGameState::FindNextPowerup() const
{
    const Board& board = *Board::Instance;
    for (int y = board.Height - 1; y >= 0; --y)
        for (int x = 0; x < board.Width; ++x)
        {
            const Tile& tile = *board.GetTile(x, y);
            Piece* piece = tile.Piece;
            // What is locked in can't burst and would be waited for without end; what bursts keeps its tile for a
            // while.
            if (piece && piece->IsPowerup() && !tile.ObstacleBlocksMatching() && !piece->IsBeingConsumed() &&
                Clock::GetTime() - piece->LastPieceTypeChangeTime >= _timeBeforeExploding)
                return piece;
        }
    return nullptr;
}

void ExplodePowerupsEndGameState::WaitForRest()
{
    if (!std::ranges::all_of(Board::Instance->GetAllTiles(), [](const Ref<Tile>& tile) { return tile->IsAtRest(); }))
    {
        // Any movement starts the wait afresh, so the board must rest without a break for the
        // whole of _timeBeforeProgress.
        _timeToProgress = _timeBeforeProgress;
        return;
    }
    _timeToProgress -= Clock::GetFrameTime();
    if (_timeToProgress <= 0)
        _stateMachine->SetState<ShowLevelCompleteEndGameState>();
}

// Coins

void ExplodePowerupsEndGameState::OnTileExploded(const Tile& tile)
{
    if (!tile.Piece || !tile.Piece->IsPowerup())
        return;
    const int amount = _endGameManager->GetPowerupCoinValue(tile.Piece->GetPieceType());
    // Noted before the shower starts, because the manager no longer counts a paid piece and would
    // otherwise miss these coins.
    _coinsToRelease += amount;
    StartRoutine(ShowerCoins(tile.GetObject().GetPosition(), amount));
}

Routine ExplodePowerupsEndGameState::ShowerCoins(Vector2 place, int amount)
{
    for (int coin = 0; coin < amount; ++coin)
    {
        // From now on the coin counts as a flying one. An amount of 3 releases coins at 0, 0.1 and
        // 0.2 seconds.
        --_coinsToRelease;
        FlyingCoin::Spawn(place + Vector2{Random::Looks().Real(-CoinSpread, CoinSpread),
                                          Random::Looks().Real(-CoinSpread, CoinSpread)});
        co_await Seconds{TimeBetweenCoins};
    }
}

void ExplodePowerupsEndGameState::EndShowers()
{
    StopRoutines();
    // A stopped shower can't take down its own rest, so that is done here. The manager must have
    // counted these coins before.
    _coinsToRelease = 0;
}
}
