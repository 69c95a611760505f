/*
 * Finds the tiles where a thrown thing may land and reserves the chosen one. A thrower picks from
 * GetAvailableTiles and then calls Claim, after which IsAvailable refuses that tile to others.
 */
#include "Landing.h"

#include "GemSpawnObstacleManager.h"

#include "game/match3/board/Board.h"
#include "game/match3/pieces/Piece.h"

namespace Match3
{
bool Landing::IsAvailable(const Tile& tile)
{
    if (tile.IsMissingTile || tile.IsClaimedByFlyingGem || tile.IsClaimedBySpawningGem ||
        tile.ObstacleBlocksMatching() || tile.ObstacleBlocksFalling())
        return false;
    // An empty tile will do. Otherwise the piece must be a plain colour piece that can be
    // interacted with and isn't brewed.
    const Piece* piece = tile.Piece;
    return !piece ||
           (piece->IsColorPiece() && piece->IsInteractable() && !GemSpawnObstacleManager::Brews(piece->GetPieceType()));
}

std::vector<Ref<Tile>> Landing::GetAvailableTiles()
{
    std::vector<Ref<Tile>> tiles;
    std::ranges::copy_if(Board::Instance->GetAllTiles(), std::back_inserter(tiles),
                         [](const Ref<Tile>& tile) { return IsAvailable(*tile); });
    return tiles;
}

void Landing::Claim(Tile& tile, Referable& thrower)
{
    tile.IsClaimedByFlyingGem = true;
    // A piece that is already being consumed or matched is on its way out, so it isn't held.
    if (Piece* piece = tile.Piece; piece && !piece->IsBeingConsumed() && !piece->IsBeingMatched())
        piece->OnHold(true, &thrower);
}
}
