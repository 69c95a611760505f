/*
 * Builds a level's grid from its configuration with the help of the factories, and answers where
 * tiles and pieces are. Init stores the same tiles twice: by column in _tileRows for lookups by
 * position, and flat in _allTiles for walks over the whole board. Pieces that still wait above the
 * board belong to no tile, so questions about them go to the spawner manager. A retry is Clear
 * followed by Init.
 */
#include "Board.h"

#include "BoardListener.h"
#include "BoardView.h"
#include "FallCalculator.h"
#include "LevelConfigFile.h"
#include "TileFactory.h"
#include "engine/core/Random.h"
#include "engine/world/World.h"
#include "game/match3/obstacles/Obstacle.h"
#include "game/match3/obstacles/ObstacleFactory.h"
#include "game/match3/pieces/Piece.h"
#include "game/match3/pieces/PieceFactory.h"
#include "game/match3/pieces/PieceSpawnerManager.h"

REGISTER_COMPONENT(Match3::Board)

namespace Match3
{
namespace
{
// A piece that waits for a place that nothing makes free rests as well.
bool IsSettled(const Piece& piece)
{
    return piece.IsAtRest() || (piece.IsSpawningOrServing() && PieceSpawnerManager::Instance &&
                                !PieceSpawnerManager::Instance->ShouldServe(piece));
}

// A hole counts as settled, and a tile with a piece is as settled as its piece. An empty tile is
// settled only when the fall calculator finds no piece that could fall for it, so the board isn't
// at rest while a gap is still to be filled.
bool IsSettled(const Tile& tile)
{
    if (tile.IsMissingTile)
        return true;
    if (const Piece* piece = tile.Piece)
        return IsSettled(*piece);
    return !FallCalculator::Instance->HasFallablePiece(tile.BoardPos, false, false, true);
}
}

void Board::OnCreated()
{
    Instance = this;
    BoardView = Get<Match3::BoardView>();
}

// The order counts: each step looks at what the ones before it made.
void Board::Init(std::shared_ptr<LevelConfigFile> config)
{
    _levelConfig = std::move(config);
    Width = _levelConfig->Width;
    Height = _levelConfig->Height;
    _tileRows = TileFactory::Instance->CreateTiles(*this, *_levelConfig);
    // Init runs again on a retry; without this the old tiles would stay in every walk.
    _allTiles.clear();
    for (const auto& column : _tileRows)
        _allTiles.insert(_allTiles.end(), column.begin(), column.end());
    TileFactory::Instance->StretchTiles();
    // Needs Width and Height, which are set above.
    BoardView->CenterOnCamera();

    // Only the obstacle factory may be absent; the other factories and the spawner manager have to
    // exist before Init.
    if (ObstacleFactory::Instance)
        ObstacleFactory::Instance->CreateInitialObstacles(*this, *_levelConfig);
    PieceFactory::Instance->CreateInitialPieces(*this, _levelConfig);
    PieceSpawnerManager::Instance->Init(_allTiles, *_levelConfig);
    for (BoardListener* listener : World::All<BoardListener>())
        listener->OnBoardBuilt(*_levelConfig);
}

void Board::Clear()
{
    for (BoardListener* listener : World::All<BoardListener>())
        listener->OnBoardCleared();
    BoardView->ClearGrid();
}

// --- Where things are -----------------------------------------------------------------------------------------------

Tile* Board::GetTileAbove(const Tile& tile) const
{
    return GetTile(tile.BoardPos + Up);
}

bool Board::IsAtBottom(BoardPos pos) const
{
    // Holes are passed over. From row 3 it looks at rows 2, 1 and 0; from row 0 there is nothing
    // to look at, so the answer is true.
    for (BoardPos below = pos + Down; below.Y >= 0; below = below + Down)
        if (const Tile* tile = GetTile(below); tile && !tile->IsMissingTile)
            return false;
    return true;
}

std::vector<Ref<Tile>> Board::GetAdjacentTiles(const Tile& source) const
{
    std::vector<Ref<Tile>> tiles;
    // Steps that lead off the board give no tile, so a corner has two neighbours in the list.
    for (const BoardPos offset : AdjacentOffsets)
        if (Tile* tile = GetTile(source.BoardPos + offset))
            tiles.emplace_back(tile);
    return tiles;
}

std::vector<Ref<Tile>> Board::GetTilesAround(BoardPos center) const
{
    std::vector<Ref<Tile>> tiles;
    for (int x = center.X - 1; x <= center.X + 1; ++x)
        for (int y = center.Y - 1; y <= center.Y + 1; ++y)
            if (Tile* tile = GetTile(x, y); tile && !tile->IsMissingTile)
                tiles.emplace_back(tile);
    return tiles;
}

std::vector<Ref<Tile>> Board::GetRowOfTiles(int y) const
{
    std::vector<Ref<Tile>> row;
    for (int x = 0; x < Width; ++x)
        if (Tile* tile = GetTile(x, y))
            row.emplace_back(tile);
    return row;
}

std::vector<Ref<Tile>> Board::GetColumnOfTiles(int x) const
{
    // A copy, so the caller may change the list without touching the grid.
    return x >= 0 && x < static_cast<int>(_tileRows.size()) ? _tileRows[x] : std::vector<Ref<Tile>>{};
}

BoardPos Board::GetBoardPos(const Piece& piece) const
{
    // A piece without a tile is expected to be waiting at a spawner.
    if (const Tile* tile = piece.Tile)
        return tile->BoardPos;
    return PieceSpawnerManager::Instance->GetBoardPos(piece);
}

std::vector<Ref<Tile>> Board::GetRandomTilesWithBasicPiece(int numTiles) const
{
    std::vector<Ref<Tile>> candidates;
    for (const Ref<Tile>& tile : _allTiles)
        if (const Piece* piece = tile->Piece;
            piece && piece->IsColorPiece() && piece->IsInteractable() && !tile->ObstacleBlocksMatching())
            candidates.push_back(tile);

    std::vector<Ref<Tile>> picked;
    // A drawn tile leaves the candidates, so none comes twice. Asking for 5 with 3 candidates
    // gives 3; asking for 0 gives none.
    while (static_cast<int>(picked.size()) < numTiles && !candidates.empty())
    {
        const auto place = candidates.begin() + Random::Play().Integer(0, static_cast<int>(candidates.size()) - 1);
        picked.push_back(*place);
        candidates.erase(place);
    }
    return picked;
}

int Board::GetTileCountThatCanHavePieces() const
{
    // With 9 columns and 80 tiles that are not holes the result is 89.
    const auto present = std::ranges::count_if(_allTiles, [](const Ref<Tile>& tile) { return !tile->IsMissingTile; });
    return Width + static_cast<int>(present); // the spawners above the board hold one each
}

bool Board::HasObstacle(ObstacleType type) const
{
    return std::ranges::any_of(_allTiles, [type](const Ref<Tile>& tile) { return tile->HasObstacle(type); });
}

bool Board::IsBoardAtRest(bool checkExplodingObstacles) const
{
    // Firing powerups keep the board busy even when every tile is settled. Exploding obstacles do
    // so only if the caller asks for them.
    if (BoardView->HasFiringPowerups() || (checkExplodingObstacles && BoardView->HasExplodingObstacles()))
        return false;
    return std::ranges::all_of(_allTiles, [](const Ref<Tile>& tile) { return IsSettled(*tile); });
}
}
