/*
 * Checks whether a pattern at an anchor is one piece short of a match. The constructor settles the
 * common colour once, while the other methods look at the live board, so the colour may no longer
 * hold once pieces are repainted. The pattern is kept by reference and must outlive the search.
 */
#include "MoveSearch.h"

#include "game/match3/board/Board.h"
#include "game/match3/pieces/Piece.h"

namespace Match3
{
bool MoveSearch::IsInPlay(const Tile& tile)
{
    return tile.Piece && !tile.IsMissingTile && !tile.Piece->IsSpawningOrServing();
}

PieceType MoveSearch::GetPieceType(BoardPos pos)
{
    const Tile* tile = Board::Instance->GetTile(pos);
    const Piece* piece = tile && IsInPlay(*tile) ? tile->Piece.Get() : nullptr;
    return piece && piece->IsColorPiece() ? piece->GetPieceType() : PieceType::NONE;
}

bool MoveSearch::TileCannotMatch(BoardPos pos)
{
    const Tile* tile = Board::Instance->GetTile(pos);
    return tile && tile->ObstacleBlocksMatching();
}

MoveSearch::MoveSearch(const MatchPattern& pattern, BoardPos anchor, std::size_t missingCell)
    : _pattern(pattern), _anchor(anchor), _missingCell(missingCell),
      _place(anchor + pattern._matchingCells[missingCell])
{
    // Takes the colour from the first cell that is not missing, so a pattern needs at least two
    // cells. An early return leaves the colour at NONE.
    const PieceType color = GetPieceType(anchor + pattern._matchingCells[missingCell == 0 ? 1 : 0]);
    if (color == PieceType::NONE)
        return;
    for (std::size_t cell = 0; cell < pattern._matchingCells.size(); ++cell)
        if (const BoardPos pos = anchor + pattern._matchingCells[cell];
            cell != missingCell && (GetPieceType(pos) != color || TileCannotMatch(pos)))
            return;
    _color = color;
}

bool MoveSearch::IsComplete() const
{
    // Without the first test, a shape with no colour and an empty place would agree as NONE and
    // NONE.
    return _color != PieceType::NONE && GetPieceType(_place) == _color && !TileCannotMatch(_place);
}

Tile* MoveSearch::GetSwapTile() const
{
    Tile* tile = Board::Instance->GetTile(_place);
    if (!tile || tile->IsMissingTile || tile->ObstacleBlocksFalling() || tile->ObstacleBlocksMatching())
        return nullptr;
    // An empty cell can take a piece as it is. Otherwise the piece there has to move out, so it
    // must be swipable.
    if (!tile->Piece)
        return tile;
    const PieceVariant* variant = tile->Piece->GetCurrentPieceVariant();
    return IsInPlay(*tile) && variant && variant->IsSwipable ? tile : nullptr;
}

bool MoveSearch::IsOtherCell(BoardPos pos) const
{
    for (std::size_t cell = 0; cell < _pattern._matchingCells.size(); ++cell)
        if (cell != _missingCell && _anchor + _pattern._matchingCells[cell] == pos)
            return true;
    return false;
}

bool MoveSearch::CanComeFrom(BoardPos neighbour) const
{
    // Taking a cell of the shape would only open another gap: in a row lacking (2,0), the piece at
    // (1,0) is no candidate but one at (3,0) is. The colour must not be NONE, which HasMove checks
    // first.
    return GetPieceType(neighbour) == _color && !TileCannotMatch(neighbour) && !IsOtherCell(neighbour);
}

bool MoveSearch::HasMove() const
{
    if (_color == PieceType::NONE)
        return false;
    return IsComplete() || (GetSwapTile() && std::ranges::any_of(Board::AdjacentOffsets, [&](BoardPos offset)
                                                                 { return CanComeFrom(_place + offset); }));
}

// Entries may be null for cells off the board, so callers have to check.
std::vector<Ref<Tile>> MoveSearch::GetOtherTiles() const
{
    std::vector<Ref<Tile>> tiles;
    for (std::size_t cell = 0; cell < _pattern._matchingCells.size(); ++cell)
        if (cell != _missingCell)
            tiles.emplace_back(Board::Instance->GetTile(_anchor + _pattern._matchingCells[cell]));
    return tiles;
}
}
