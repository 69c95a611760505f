/*
 * Queues the names of the boosters and turns random basic pieces into their powerups. StartBoosts
 * places them at once on a board at rest. Otherwise, or when no tile is found, the queue stays and
 * _waitForValidTile is set; DoDelayedBoosts then starts a routine that waits for rest and draws
 * tiles again. Both ways end in Place, which finishes through OnCompleteSpawn. Reset stops a
 * running routine and drops the queue.
 */
#include "Match3BoostManager.h"

#include "BonusPlacing.h"
#include "Match3WinStreakManager.h"

#include "engine/core/Log.h"
#include "game/common/progression/ProgressionHandler.h"
#include "game/match3/board/Board.h"

REGISTER_COMPONENT(Match3::Match3BoostManager)

namespace Match3
{
namespace
{
// The win streak reads this flag when it finds no tile for its gifts: if true, it shows its tray
// at once instead of waiting for a later move.
void TellWinStreak(bool didWait)
{
    if (Match3WinStreakManager::Instance)
        Match3WinStreakManager::Instance->DidWaitForBoosters = didWait;
}
}

void Match3BoostManager::OnCreated()
{
    if (Instance)
        GetObject().Destroy();
    else
        Instance = this;
}

void Match3BoostManager::StartBoosts(const std::vector<std::string>& allBoosts)
{
    // Those that still wait for a tile are paid for too.
    _allBoosts.insert(_allBoosts.end(), allBoosts.begin(), allBoosts.end());
    if (_allBoosts.empty())
    {
        TellWinStreak(false);
        return OnCompleteSpawn();
    }
    if (!Board::Instance->IsBoardAtRest())
    {
        WaitForTiles();
        return DoDelayedBoosts();
    }
    const std::vector<Ref<Tile>> tiles = DrawTiles();
    if (tiles.empty())
        return WaitForTiles();
    _waitForValidTile = false;
    _work = StartRoutine(Place(tiles, true));
}

void Match3BoostManager::WaitForTiles()
{
    _waitForValidTile = true;
    TellWinStreak(true);
}

std::vector<Ref<Tile>> Match3BoostManager::DrawTiles() const
{
    return Board::Instance->GetRandomTilesWithBasicPiece(static_cast<int>(_allBoosts.size()));
}

void Match3BoostManager::DoDelayedBoosts()
{
    if (_waitForValidTile && !IsPlacing())
        _work = StartRoutine(PlaceWhenAtRest());
}

Routine Match3BoostManager::PlaceWhenAtRest()
{
    co_await BonusPlacing::WaitForRest();
    const std::vector<Ref<Tile>> tiles = DrawTiles();
    if (tiles.empty())
        co_return; // until a later move
    _waitForValidTile = false;
    co_await Place(tiles, false);
}

// The tiles come by value, since the caller's vector may be gone when the routine resumes. With
// two tiles and a delay of 0.25 seconds, the spawns come at about 0 and 0.25 seconds and
// completion at about 0.5.
Routine Match3BoostManager::Place(std::vector<Ref<Tile>> tiles, bool delayInitialSpawn)
{
    if (delayInitialSpawn)
        co_await NextFrame{};
    for (std::size_t index = 0; index < tiles.size(); ++index)
    {
        // A tile may vanish during the delays; its boost is then skipped, but the pause after it
        // still runs.
        if (tiles[index])
            SpawnBoost(*tiles[index], _allBoosts[index], static_cast<int>(index));
        co_await Seconds{_delayBetweenSpawns};
    }
    OnCompleteSpawn();
}

void Match3BoostManager::SpawnBoost(Tile& tile, const std::string& boostName, int indexer) const
{
    const auto boost = _boostDict.find(boostName);
    if (boost == _boostDict.end())
        Log::Error("No boost of {} found.", boostName);
    else
        BonusPlacing::Place(tile, boost->second, Piece::BonusSource::Booster, indexer);
}

void Match3BoostManager::OnCompleteSpawn()
{
    BoostManager::OnCompleteSpawn();
    _onCompleteSpawnAction.Clear();
    _waitForValidTile = false;
}

void Match3BoostManager::UseBoost(int boostNum, int numToUse)
{
    if (Common::ProgressionHandler::Exists())
        Common::ProgressionHandler::Instance()->UseBoost(boostNum, numToUse);
}

void Match3BoostManager::Reset()
{
    StopRoutines();
    _allBoosts.clear();
    _onCompleteSpawnAction.Clear();
    _waitForValidTile = false;
}
}
