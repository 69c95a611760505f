#pragma once

#include "MatchPattern.h"
#include "game/match3/pieces/PieceType.h"

namespace Match3
{
class Tile;

// A shape on the board that lacks one cell. A move swaps a piece of the right colour into that place.
class MoveSearch
{
public:
    MoveSearch(const MatchPattern& pattern, BoardPos anchor, std::size_t missingCell);

    // The colour of all the other cells; none when they don't go together.
    PieceType GetColor() const { return _color; }
    BoardPos GetPlace() const { return _place; }
    bool IsComplete() const; // the place has that colour already
    // Where the piece would go; none when nothing can be moved there.
    Tile* GetSwapTile() const;
    // Can the piece beside the place complete the shape?
    bool CanComeFrom(BoardPos neighbour) const;
    bool HasMove() const;
    std::vector<Ref<Tile>> GetOtherTiles() const;

    static bool IsInPlay(const Tile& tile);      // it holds a piece, and none that still waits for its place
    static PieceType GetPieceType(BoardPos pos); // colours only
    static bool TileCannotMatch(BoardPos pos);

private:
    const MatchPattern& _pattern;
    BoardPos _anchor;
    std::size_t _missingCell;
    BoardPos _place;
    PieceType _color = PieceType::NONE;

    bool IsOtherCell(BoardPos pos) const;
};
}
