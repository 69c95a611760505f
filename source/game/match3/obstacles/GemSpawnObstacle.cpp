/*
 * Throws gems from a spawner onto tiles of the board. The setup announces the colour to
 * GemSpawnObstacleManager, whose routine later calls Spawn for each gem that it releases. Spawn
 * chooses a tile, claims it, throws the gem and reports it to the count that spawners of one type
 * share.
 */
#include "GemSpawnObstacle.h"

#include "GemSpawnObstacleManager.h"
#include "Landing.h"

#include "engine/core/Random.h"
#include "game/common/animation/AnimatorStateHandler.h"
#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Tile.h"
#include "game/match3/goals/PieceCollectionManager.h"
#include "game/match3/pieces/FlyingGemToTile.h"
#include "game/match3/powerups/BurstsDataManager.h"

REGISTER_COMPONENT(Match3::GemSpawnObstacle)

namespace Match3
{
AT_START(Common::AnimatorStateHandler::Await<GemSpawnObstacle>(SpawnerObstacle::AnimatorStates::SPAWN));

void GemSpawnObstacle::SetObstacleType(ObstacleType obstacle)
{
    SpawnerObstacle::SetObstacleType(obstacle);
    GemSpawnObstacleManager::Instance->AddBrewedColor(_spawnInfo.GemType);
    if (obstacle == ObstacleType::MAGICHAT)
        BurstsDataManager::Instance->AddValidDiscoPieceType(PieceType::PURPLE); // the level may deal none itself
}

int GemSpawnObstacle::GetSpawnsRemaining() const
{
    // Adds up both demands: a threshold of 10 and obstacles that collect 5 of the colour make 15.
    // Without a collection manager, or a total for this colour, the second part is 0.
    int needed = GetThreshold(_spawnInfo.GoalType);
    if (PieceCollectionManager::Instance)
        needed += PieceCollectionManager::Instance->GetCollectablesStartingTotal(_spawnInfo.GemType).value_or(0);
    return GetRemaining(needed);
}

void GemSpawnObstacle::Spawn()
{
    ::SoundManager::SoundManager::TryPlayOverlap(_spawnInfo.SpawnSfx);
    Tile* destination = ChooseDestination();
    if (!destination)
        return; // it comes with a later release
    // Claimed at the throw, because the gem still has to fly there and the tile should be spoken
    // for until it lands.
    Landing::Claim(*destination, *this);
    FlyingGemToTile::Throw(_spawnInfo.FlyingGemPrefab, GetTile()->GetObject().GetPosition(), *destination);
    // Counted after the throw, so a release that found no tile is not taken for a gem.
    GemSpawnObstacleManager::Instance->IncrementSpawnCount(GetObstacleType());
}

Tile* GemSpawnObstacle::ChooseDestination()
{
    std::vector<Ref<Tile>> tiles = Landing::GetAvailableTiles();
    const auto hasPiece = [](const Ref<Tile>& tile) { return static_cast<bool>(tile->Piece); };
    // Tiles with a piece come first: if 3 of 10 have one, the choice is among those 3. Empty tiles
    // serve when there is no piece at all.
    if (std::ranges::any_of(tiles, hasPiece))
        std::erase_if(tiles, std::not_fn(hasPiece));
    return tiles.empty() ? nullptr : Random::Play().Pick(tiles).Get();
}
}
