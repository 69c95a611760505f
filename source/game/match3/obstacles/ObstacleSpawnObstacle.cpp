/*
 * Throws a flying template at a random tile where the obstacle it brings may grow. OnStarted
 * follows the flying template to the type it carries and on to that type's own template, and keeps
 * the obstacle found there. Spawn then asks that obstacle, tile by tile, whether the place suits
 * it.
 */
#include "ObstacleSpawnObstacle.h"

#include "GemSpawnObstacleManager.h"
#include "ObstacleSpawnedFlyingObstacle.h"

#include "engine/core/Random.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Board.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::ObstacleSpawnObstacle)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<ObstacleSpawnObstacle>(SpawnerObstacle::AnimatorStates::SPAWN));

void ObstacleSpawnObstacle::OnStarted()
{
    const auto* flying = _flyingPrefab ? _flyingPrefab->GetRoot().Get<ObstacleSpawnedFlyingObstacle>() : nullptr;
    // Either step can find nothing. _obstacleToSpawn is then null, GetValidTiles stays empty and
    // Spawn throws nothing.
    const Template* carried =
        flying ? GameModeBase::Instance->GameSettings->GetObstaclePrefab(flying->GetSpawnedType()) : nullptr;
    _obstacleToSpawn = carried ? carried->GetRoot().Get<Obstacle>() : nullptr;
}

int ObstacleSpawnObstacle::GetSpawnsRemaining() const
{
    return GetRemaining(GetThreshold(_goalType));
}

void ObstacleSpawnObstacle::Spawn()
{
    SoundManager::SoundManager::TryPlayOverlap(_spawnSfx);
    std::vector<Ref<Tile>> tiles = GetValidTiles();
    if (tiles.empty())
        return; // it comes with a later release
    FlyingGemToTile::Throw(_flyingPrefab, GetTile()->GetObject().GetPosition(), *Random::Play().Pick(tiles));
    // Counted when thrown, not when landed, and only past the check above: a release that finds no
    // tile leaves the count alone.
    GemSpawnObstacleManager::Instance->IncrementSpawnCount(GetObstacleType());
    ShowEffect(_spawnParticlesPrefab);
}

std::vector<Ref<Tile>> ObstacleSpawnObstacle::GetValidTiles() const
{
    std::vector<Ref<Tile>> tiles;
    if (_obstacleToSpawn)
        std::ranges::copy_if(Board::Instance->GetAllTiles(), std::back_inserter(tiles),
                             [this](const Ref<Tile>& tile)
                             {
                                 // A tile with one still on its way looks free to
                                 // IsValidSpawnLocation, so the last test keeps two from being
                                 // sent to the same place.
                                 return !tile->IsMissingTile && _obstacleToSpawn->IsValidSpawnLocation(*tile) &&
                                        !ObstacleSpawnedFlyingObstacle::IsHeadingTo(*tile);
                             });
    return tiles;
}
}
