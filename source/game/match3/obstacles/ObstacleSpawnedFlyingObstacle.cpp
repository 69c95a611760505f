/*
 * Creates the carried obstacle on the tile it reaches, then adds the landing effect and sound.
 * While it flies, IsHeadingTo lets throwers see that the tile is already spoken for.
 */
#include "ObstacleSpawnedFlyingObstacle.h"

#include "CrateObstacle.h"
#include "ObstacleFactory.h"

#include "game/common/sound/SoundManager.h"
#include "game/match3/board/Tile.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/states/ExplodingPieceState.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::ObstacleSpawnedFlyingObstacle)

namespace Match3
{
bool ObstacleSpawnedFlyingObstacle::IsHeadingTo(const Tile& tile)
{
    // Looks through all working flyers of this class, so it also finds those thrown by another
    // obstacle.
    return std::ranges::count(World::Working<ObstacleSpawnedFlyingObstacle>(), &tile, &FlyingGemToTile::GetDest) > 0;
}

void ObstacleSpawnedFlyingObstacle::OnReachedDestination()
{
    GetObject().Destroy();
    Tile* tile = GetDest();
    if (!tile)
        return;
    Place(*tile);
    if (_onCompleteParticlesPrefab)
        Object::Create(*_onCompleteParticlesPrefab, tile->GetObject().GetPosition());
    if (!_onCompleteSfx.empty())
        SoundManager::SoundManager::TryPlayOverlap(_onCompleteSfx);
}

void ObstacleSpawnedFlyingObstacle::Place(Tile& tile) const
{
    // Null when the obstacle can't be placed. The cast below then gives null too, and the piece on
    // the tile stays.
    Obstacle* obstacle =
        ObstacleFactory::Instance->CreateObstacle(_obstacle, PieceType::NONE, tile.BoardPos.X, tile.BoardPos.Y);
    if (obstacle)
        obstacle->SpawnIn();
    // Other kinds share the tile with its piece; only a crate goes on to destroy it.
    if (!dynamic_cast<CrateObstacle*>(obstacle))
        return;
    tile.IsClaimedByFlyingGem = false;
    if (Piece* piece = tile.Piece)
        piece->States.Exploding->DestroyPiece();
}
}
