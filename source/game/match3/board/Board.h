#pragma once

#include "Tile.h"

#include <memory>

namespace Match3
{
class BoardView;
class Piece;
struct LevelConfigFile;

// The grid of a level. It builds the level and knows which tile is where; how pieces match and fall is known to the
// match calculator and the fall calculator.
class Board : public Component
{
public:
    static inline Ref<Board> Instance;

    int Width = 0;
    int Height = 0;
    Ref<Match3::BoardView> BoardView;

    void Init(std::shared_ptr<LevelConfigFile> config);
    void Clear(); // afterwards only Init makes sense

    // Every walk over the board follows this order: columns from the left, each from the bottom.
    const std::vector<Ref<Tile>>& GetAllTiles() const { return _allTiles; }
    LevelConfigFile& GetLevelConfigFile() const { return *_levelConfig; }

    Tile* GetTile(BoardPos pos) const { return GetTile(pos.X, pos.Y); }
    Tile* GetTile(int x, int y) const
    {
        const std::size_t column = static_cast<std::size_t>(x);
        const std::size_t row = static_cast<std::size_t>(y);
        return column < _tileRows.size() && row < _tileRows[column].size() ? _tileRows[column][row].Get() : nullptr;
    }
    Tile* GetTileAbove(const Tile& tile) const;
    bool IsAtBottom(BoardPos pos) const;                               // nothing but holes below it
    std::vector<Ref<Tile>> GetAdjacentTiles(const Tile& source) const; // left, up, right, down; holes included
    std::vector<Ref<Tile>> GetTilesAround(BoardPos center) const;      // it and the eight beside it, without holes
    std::vector<Ref<Tile>> GetRowOfTiles(int y) const;                 // empty outside the board
    std::vector<Ref<Tile>> GetColumnOfTiles(int x) const;
    // Where it stands, or where it waits above the board.
    BoardPos GetBoardPos(const Piece& piece) const;
    // Different tiles with a colour piece that can be played, drawn at random; fewer, or none, when there are no more.
    std::vector<Ref<Tile>> GetRandomTilesWithBasicPiece(int numTiles) const;
    int GetTileCountThatCanHavePieces() const;
    bool HasObstacle(ObstacleType type) const; // anywhere

    bool IsBoardAtRest() const { return IsBoardAtRest(false); }
    bool IsBoardAtRest(bool checkExplodingObstacles) const;

    // The four neighbours' steps, in the order of every list of neighbours.
    static constexpr BoardPos AdjacentOffsets[] = {Left, Up, Right, Down};

    void OnCreated() override;

private:
    std::vector<std::vector<Ref<Tile>>> _tileRows; // [column][row]
    std::vector<Ref<Tile>> _allTiles;
    std::shared_ptr<LevelConfigFile> _levelConfig;

    WATCH(Width, Height, _allTiles)
};
}
