#pragma once

#include "Tile.h"

namespace Bingo
{
class BingoCalculator;
class BoardNumberGenerator;
class BoardView;

// One bingo card of five by five squares.
class Board : public Component
{
public:
    std::vector<Ref<Tile>> Tiles; // column by column
    int Width = 5;
    int Height = 5;
    bool IsCleared = false; // every square is matched, and that was counted

    void AddTile(Tile& tile) { Tiles.emplace_back(&tile); }
    Tile* GetTile(int x, int y) const { return GetTile(TilePosition{x, y}); }
    Tile* GetTile(TilePosition boardPos) const; // none outside the card
    bool HasUnusedNumber(int number) const;     // on a square that isn't matched
    Tile* FindCalledTile() const;               // open, with the number of a ball that still counts
    std::vector<Tile*> GetAdjacentTiles(const Tile& source) const;

    Bingo::BoardView& GetBoardView() const;
    BoardNumberGenerator& GetNumberGenerator() const;
    Bingo::BingoCalculator& GetBingoCalculator() const;

private:
    Ref<Bingo::BoardView> _boardView;
    Ref<BoardNumberGenerator> _numberGenerator;
    Ref<Bingo::BingoCalculator> _bingoCalculator;
    std::vector<TilePosition> _adjacentOffsets{{-1, 0}, {0, 1}, {1, 0}, {0, -1}};

    FIELDS(_boardView, _numberGenerator, _bingoCalculator)
    WATCH(Tiles, IsCleared)
};
}
