/*
 * Copies the board into a flat list of cells and checks patterns against that copy. Both public
 * readers share Read and differ in which pieces count and which empty cells may be filled. One of
 * them must run before Fits.
 */
#include "MatchGrid.h"

#include "MatchPattern.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/FallCalculator.h"
#include "game/match3/pieces/Piece.h"

namespace Match3
{
template <class Counts, class CanBeFilled>
void MatchGrid::Read(const Board& board, const Counts& counts, const CanBeFilled& canBeFilled)
{
    _width = board.Width;
    _height = board.Height;
    _cells.clear();
    for (const Ref<Tile>& entry : board.GetAllTiles())
    {
        const Tile& tile = *entry;
        const Piece* piece = tile.Piece;
        // Each tile gets a cell, even a missing or blocked one, because At computes the index from
        // the position: with a height of 9, (2,3) is entry 21. The tiles must therefore come
        // column by column.
        Cell& cell = _cells.emplace_back();
        if (piece && piece->IsColorPiece())
            cell.Piece = piece->GetPieceType();
        // Such a cell gets neither Color nor CanBeAny, so no shape can cover it.
        if (tile.IsMissingTile || tile.ObstacleBlocksFalling() || tile.ObstacleBlocksMatching())
            continue;
        if (!piece)
            cell.CanBeAny = canBeFilled(tile);
        else if (counts(tile, *piece))
            cell.Color = cell.Piece;
    }
}

void MatchGrid::ReadWhatStands(const Board& board, const std::vector<Ref<Tile>>& swappedTiles)
{
    const auto counts = [&](const Tile& tile, const Piece& piece)
    { return piece.IsInteractable() || std::ranges::find(swappedTiles, &tile) != swappedTiles.end(); };
    Read(board, counts, [](const Tile&) { return false; });
}

void MatchGrid::ReadWhatMayCome(const Board& board)
{
    Read(
        board, [](const Tile&, const Piece&) { return true; },
        [](const Tile& tile) { return FallCalculator::Instance->HasFallablePiece(tile.BoardPos, false, false, true); });
}

const MatchGrid::Cell* MatchGrid::At(BoardPos pos) const
{
    if (pos.X < 0 || pos.Y < 0 || pos.X >= _width || pos.Y >= _height)
        return nullptr;
    return &_cells[static_cast<std::size_t>(pos.X * _height + pos.Y)];
}

bool MatchGrid::Fits(const MatchPattern& pattern, BoardPos anchor) const
{
    const Cell* first = At(anchor);
    // The anchor sets the colour, so a shape never fits from an empty cell, even one that may be
    // filled.
    if (!first || first->Piece == PieceType::NONE)
        return false;
    for (const BoardPos offset : pattern._matchingCells)
        if (const Cell* cell = At(anchor + offset); !cell || (cell->Color != first->Piece && !cell->CanBeAny))
            return false;
    return true;
}
}
