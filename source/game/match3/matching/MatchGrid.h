#pragma once

#include "game/match3/board/BoardPos.h"
#include "game/match3/board/Match.h"
#include "game/match3/pieces/PieceType.h"

namespace Match3
{
class Board;
struct MatchPattern;

// The colours of the board, read once and then held against every shape at every place: that happens in each frame.
class MatchGrid
{
public:
    // Pieces that stand still, and those on the swapped tiles.
    void ReadWhatStands(const Board& board, const std::vector<Ref<Tile>>& swappedTiles);
    // Moving pieces too; a cell that something can still fall into may become any colour.
    void ReadWhatMayCome(const Board& board);

    bool Fits(const MatchPattern& pattern, BoardPos anchor) const;

private:
    struct Cell
    {
        PieceType Piece = PieceType::NONE; // the colour that stands here, whether it can match or not
        PieceType Color = PieceType::NONE; // the colour that counts
        bool CanBeAny = false;
    };
    std::vector<Cell> _cells;
    int _width = 0;
    int _height = 0;

    template <class Counts, class CanBeFilled>
    void Read(const Board& board, const Counts& counts, const CanBeFilled& canBeFilled);
    const Cell* At(BoardPos pos) const;
};
}
