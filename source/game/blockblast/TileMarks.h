#pragma once

#include "game/match3/board/Board.h"

namespace BlockBlast
{
// Tiles that a search has seen. Kept from frame to frame, it costs no memory.
class TileMarks
{
public:
    void Clear()
    {
        const Match3::Board& board = *Match3::Board::Instance;
        _marks.assign(static_cast<std::size_t>(board.Width * board.Height), false);
    }
    // False when it was there already.
    bool Add(const Match3::Tile& tile)
    {
        const std::size_t place = GetPlace(tile);
        const bool isNew = !_marks[place];
        _marks[place] = true;
        return isNew;
    }
    bool Has(const Match3::Tile& tile) const { return _marks[GetPlace(tile)]; }

private:
    std::vector<bool> _marks;

    static std::size_t GetPlace(const Match3::Tile& tile)
    {
        return static_cast<std::size_t>(tile.BoardPos.X * Match3::Board::Instance->Height + tile.BoardPos.Y);
    }
};
}
