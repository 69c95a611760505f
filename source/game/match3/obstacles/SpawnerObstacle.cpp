/*
 * Counts hits towards a release and shuts the spawner once the goals need nothing more. OnHit
 * raises the counter and passes it to the animator; when the animator enters SPAWN, OnOpened has
 * the shared GemSpawnObstacleManager release the items and takes the three hits off again. Update
 * watches the remaining need, which all spawners of one type share through the manager's count.
 */
#include "SpawnerObstacle.h"

#include "GemSpawnObstacleManager.h"

#include "engine/animation/Animator.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/LevelConfigFile.h"

#include <algorithm>

namespace Match3
{
namespace
{
constexpr const char* HitsParameter = "Hits";
constexpr const char* ClosedParameter = "Closed";
}

void SpawnerObstacle::OnCreated()
{
    _animator = Get<Animator>();
    _animatorStateHandler = Get<Common::AnimatorStateHandler>();
    _animatorStateHandler->AddListener(static_cast<int>(AnimatorStates::SPAWN), this, &SpawnerObstacle::OnOpened);
}

void SpawnerObstacle::SetObstacleType(ObstacleType obstacle)
{
    Obstacle::SetObstacleType(obstacle);
    GemSpawnObstacleManager::Instance->Activate(obstacle);
}

int SpawnerObstacle::GetThreshold(GoalType goalType)
{
    const LevelGoal* goal = Board::Instance->GetLevelConfigFile().GetGoal(goalType);
    return goal ? goal->GetThreshold() : 0;
}

int SpawnerObstacle::GetRemaining(int needed) const
{
    // A negative count is taken as zero. With 9 needed and 6 released, 3 remain; a result of zero
    // or less makes CanSpawn false.
    return needed - std::max(GemSpawnObstacleManager::Instance->GetSpawnedCount(GetObstacleType()), 0);
}

void SpawnerObstacle::OnAdjacentTileMatched(const SharedMatch&, int numHits)
{
    OnHit(numHits);
}

void SpawnerObstacle::OnHit(int numHits)
{
    if (_closed || !CanSpawn())
        return;
    // Hits beyond three are dropped: 2 + 2 gives 3, not 4.
    SetHitCounter(std::min(_hitCounter + numHits, HITS_FOR_SPAWN));
    if (_hitCounter == HITS_FOR_SPAWN)
        BeginWork();
    // Looked up by the count after this hit, with _hitSfx as the fallback.
    const auto indexed = std::ranges::find(_indexedHitSfx, _hitCounter, &IndexedHitSfx::HitIndex);
    SoundManager::SoundManager::TryPlayOverlap(indexed == _indexedHitSfx.end() ? _hitSfx : indexed->HitSfxName);
}

void SpawnerObstacle::SetHitCounter(int hits)
{
    _hitCounter = hits;
    _animator->SetInteger(HitsParameter, hits);
}

void SpawnerObstacle::OnOpened()
{
    GemSpawnObstacleManager::Instance->SpawnGem(*this, HITS_FOR_SPAWN);
    SetHitCounter(_hitCounter - HITS_FOR_SPAWN);
}

void SpawnerObstacle::Update()
{
    if (!ShouldClose())
        return;
    SoundManager::SoundManager::TryPlayOverlap(_closeObstacleSfx);
    // Makes ShouldClose false, so this block runs only once.
    _closed = true;
    EndWork();
    _animator->SetBool(ClosedParameter, true);
}
}
