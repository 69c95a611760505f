#include "NoMovesRemainingCalculator.h"

#include "engine/core/Random.h"
#include "game/match3/board/Board.h"
#include "game/match3/pieces/Piece.h"

namespace Match3
{
namespace
{
// What still waits above the board, or is on its way out, stays where it is.
bool IsInPlay(const Tile& tile)
{
    return !tile.IsMissingTile && tile.Piece && tile.Piece->IsValidPowerupTarget();
}
}

bool NoMovesRemainingCalculator::IsEverythingAtRest()
{
    return Board::Instance->IsBoardAtRest(true);
}

std::vector<Ref<Tile>> NoMovesRemainingCalculator::GetTilesToDeal(bool allowSpecialPieces)
{
    std::vector<Ref<Tile>> tiles;
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        if (IsInPlay(*tile) && !tile->ObstacleBlocksMatching() &&
            (!tile->Piece->IsObstaclePiece() || (allowSpecialPieces && tile->Piece->GetPieceType() == PieceType::COIN)))
            tiles.push_back(tile);
    return tiles;
}

void NoMovesRemainingCalculator::Shuffle(bool allowSpecialPieces)
{
    const std::vector<Ref<Tile>> tiles = GetTilesToDeal(allowSpecialPieces);
    std::vector<Ref<Piece>> pieces;
    for (const Ref<Tile>& tile : tiles)
        pieces.push_back(tile->Piece);
    Random::Play().Shuffle(pieces);
    for (std::size_t index = 0; index < tiles.size(); ++index)
    {
        tiles[index]->Piece = pieces[index];
        pieces[index]->SetTile(tiles[index], false);
    }
}

void NoMovesRemainingCalculator::OnValidShuffleFound()
{
    for (const Ref<Tile>& tile : Board::Instance->GetAllTiles())
        if (IsInPlay(*tile))
            tile->Piece->OnShuffled();
}
}
