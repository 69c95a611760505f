/*
 * Turns leftover moves into sparks, one at a time, and leaves for the explosion state when no
 * moves remain and no spark is still running. OnEnter sets the pace, each update counts down to
 * the next spark, and a tap skips the rest through the manager.
 */
#include "SpawnPowerupsEndGameState.h"

#include "EndGameManager.h"
#include "EndGamePowerupSpawn.h"
#include "ExplodePowerupsEndGameState.h"

#include "engine/world/Clock.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/session/GameModeBase.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::SpawnPowerupsEndGameState)

namespace Match3
{
void SpawnPowerupsEndGameState::OnEnter()
{
    _timeBetweenSpawns = GetPace(_timeBetweenSpawns, _longestShow, GameModeBase::Instance->GetMovesRemaining());
}

void SpawnPowerupsEndGameState::OnStateUpdate()
{
    if (_endGameManager->DoSkip)
        return;
    if (WasTapped())
        return OnMouseClick();

    // The timer starts at zero, so the first spark comes with the first update that gets this far.
    // One update spawns at most one.
    _timeUntilSpawn -= Clock::GetFrameTime();
    if (IsDone())
        _stateMachine->SetState<ExplodePowerupsEndGameState>();
    else if (_timeUntilSpawn <= 0 && GameModeBase::Instance->GetMovesRemaining() > 0)
        Spawn();
}

void SpawnPowerupsEndGameState::OnMouseClick()
{
    _endGameManager->SkipFanfare();
}

bool SpawnPowerupsEndGameState::IsDone() const
{
    // A spark whose reference has become null counts as finished.
    return GameModeBase::Instance->GetMovesRemaining() <= 0 &&
           std::ranges::none_of(_spawns, [](const auto& spark) { return spark && spark->IsRunning(); });
}

void SpawnPowerupsEndGameState::Spawn()
{
    SoundManager::SoundManager::TryPlayRestart("end_game_spawn_powerup");
    _timeUntilSpawn = _timeBetweenSpawns;
    // Comes before the early return below, so a move is used even when no piece is left for it.
    // Otherwise IsDone would wait forever for the moves to run out.
    GameModeBase::Instance->OnMove();
    const auto next = _endGameManager->GetSpawnData();
    if (!next)
        return; // more moves than pieces
    Object& spark = Object::Create(*_prefab, &_endGameManager->GetPendingSpawnParent());
    _spawns.emplace_back(spark.Get<EndGamePowerupSpawn>())->SpawnData = *next;
}
}
