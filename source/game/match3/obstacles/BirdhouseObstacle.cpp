/*
 * Vanish frees the tiles but keeps the object alive in the SPAWNING state, and from then on Update
 * throws birds at tiles picked by ChooseTile. A target is claimed before the throw, and
 * IsAvailable passes over claimed tiles. After the third bird the obstacle removes itself; while
 * no tile is available it waits.
 */
#include "BirdhouseObstacle.h"

#include "GemSpawnObstacleManager.h"
#include "Landing.h"

#include "engine/core/Random.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/pieces/FlyingGemToTile.h"
#include "game/match3/pieces/Piece.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::BirdhouseObstacle)

namespace Match3
{
namespace
{
constexpr Vector2 Doors[BirdhouseObstacle::NUM_BIRDS_TO_SPAWN] = {{0, 0.5f}, {-0.25f, 0.25f}, {0.25f, 0.25f}};
}

BirdhouseObstacle::BirdhouseObstacle()
    : SturdyObstacle({"ADVANCE", SoundDictionary::BIRDHOUSE_HIT, SoundDictionary::BIRDHOUSE_MATCH, GoalType::BIRDHOUSE})
{
}

void BirdhouseObstacle::OnTileMatched(Referable* source, int numHits)
{
    if (HitRecord::IsPowerupOrConsumable(source))
        SturdyObstacle::OnTileMatched(source, numHits);
}

void BirdhouseObstacle::Vanish()
{
    LeaveTiles();
    _currentState = ObstacleState::SPAWNING;
}

// One bird a frame, as long as there are places for them.
void BirdhouseObstacle::Update()
{
    Tile* tile = _currentState == ObstacleState::SPAWNING ? ChooseTile() : nullptr;
    if (!tile)
        return;
    // _spawned moves on only when a tile was found, so a frame without a place costs no bird. The
    // third throw uses door 2 and raises the count to 3, which ends the work before the index can
    // leave the array.
    SpawnBird(GetObject().GetPosition() + Doors[_spawned++], *tile);
    if (_spawned == NUM_BIRDS_TO_SPAWN)
        RemoveFromBoard();
}

void BirdhouseObstacle::SpawnBird(Vector2 position, Tile& tile)
{
    Landing::Claim(tile, *this);
    FlyingGemToTile::Throw(_flyingBirdPrefab, position, tile);
}

// --- Where birds like to sit ----------------------------------------------------------------------------------------

bool BirdhouseObstacle::CanBecomeDuck(const Piece& piece)
{
    // Pieces on their way out count too: if one is still going when the bird lands,
    // BirdhouseFlyingGem makes a new duck there.
    const bool isStaying = piece.IsValidPowerupTarget() || piece.IsBeingMatched() || piece.IsBeingConsumed();
    return piece.IsColorPiece() && isStaying && !piece.IsMasterPieceInPowerupForming() &&
           !GemSpawnObstacleManager::Brews(piece.GetPieceType());
}

bool BirdhouseObstacle::IsAvailable(const Tile& tile)
{
    return !tile.IsClaimedByFlyingGem && !tile.IsMissingTile && !tile.ObstacleBlocksFalling() &&
           !tile.ObstacleBlocksMatching() && (!tile.Piece || CanBecomeDuck(*tile.Piece));
}

// High up, where the way down is longest; on a piece if there is any.
Tile* BirdhouseObstacle::ChooseTile()
{
    std::vector<Ref<Tile>> pieces;
    std::vector<Ref<Tile>> empty;
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        if (IsAvailable(*tile))
            (tile->Piece ? pieces : empty).push_back(tile);

    // Empty tiles serve only when no piece qualifies.
    std::vector<Ref<Tile>>& tiles = pieces.empty() ? empty : pieces;
    if (tiles.empty())
        return nullptr;
    std::vector<int> rows;
    for (const Ref<Tile>& tile : tiles)
        if (!std::ranges::count(rows, tile->BoardPos.Y))
            rows.push_back(tile->BoardPos.Y);
    // Pieces are taken from the highest row. For empty tiles the row is drawn first, and since
    // each row is listed once, one with six free tiles counts no more than one with a single tile.
    const int row = pieces.empty() ? Random::Play().Pick(rows) : *std::ranges::max_element(rows);
    std::erase_if(tiles, [row](const Ref<Tile>& tile) { return tile->BoardPos.Y != row; });
    return Random::Play().Pick(tiles);
}
}
