#pragma once

#include "Board.h"

#include "engine/world/Template.h"
#include "game/common/sound/SoundName.h"

namespace Bingo
{
// One line of squares.
struct BingoDescription
{
    std::vector<Ref<Tile>> Tiles;

    bool IsBingo() const; // all are matched
};

// Finds the lines that a match completes on its card: columns, rows, diagonals, and the corners with the centre.
class BingoCalculator : public Component
{
public:
    void FindLines(); // once the card has its squares
    void Run();       // after each match
    bool IsBoarCleared() const;
    Bingo::Board& GetBoard() const { return *_board; }
    const std::vector<BingoDescription>& GetOpenLines() const { return _bingos; }

private:
    Ref<Bingo::Board> _board;
    SoundName _bingoCompleteSFX = "bingo_complete";
    Asset<Template> _bingoCall;            // the word, over the middle of the card
    std::vector<BingoDescription> _bingos; // not yet completed

    void AddLine(const std::vector<TilePosition>& positions);
    void CompleteLine(const BingoDescription& line) const;

    FIELDS(_board, _bingoCompleteSFX, _bingoCall)
};
}
