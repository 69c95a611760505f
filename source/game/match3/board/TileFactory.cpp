/*
 * Creates one tile object per cell and, as a separate step, stretches the images of the top cells.
 * CreateTiles only returns the columns; StretchTiles reads tiles and neighbours from
 * Board::Instance, so it has to run once the board holds them.
 */
#include "TileFactory.h"

#include "Board.h"
#include "BoardView.h"
#include "LevelConfigFile.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

REGISTER_COMPONENT(Match3::TileFactory)

namespace Match3
{
void TileFactory::OnCreated()
{
    Instance = this;
}

std::vector<std::vector<Ref<Tile>>> TileFactory::CreateTiles(const Board& board, const LevelConfigFile& config)
{
    const GameModeBase* mode = GameModeBase::Instance;
    const bool hasOwn = mode && mode->GameSettings && mode->GameSettings->TilePrefab;
    const Asset<Template>& prefab = hasOwn ? mode->GameSettings->TilePrefab : _tilePrefab;

    std::vector<std::vector<Ref<Tile>>> columns;
    for (int x = 0; x < config.Width; ++x)
    {
        std::vector<Ref<Tile>>& column = columns.emplace_back();
        for (int y = 0; y < config.Height; ++y)
        {
            Object& object = Object::Create(*prefab, _tilesParent);
            object.Name = fmt::format("Tile_{}_{}", x, y);
            object.SetLocalPosition(board.BoardView->GetTileRestPos({x, y}));
            Tile& tile = *object.Get<Tile>();
            tile.BoardPos = {x, y};
            // Holes get a tile too, so columns[x][y] matches the board position without gaps.
            tile.SetMissingTile(config.IsMissingTile(x, y));
            column.emplace_back(&tile);
        }
    }
    return columns;
}

void TileFactory::StretchTiles()
{
    if (!_stretchTopTiles)
        return;
    const Board& board = *Board::Instance;
    for (const Ref<Tile>& tile : board.GetAllTiles())
    {
        const Tile* above = board.GetTileAbove(*tile);
        // A hole counts as open space: in a column of 5 with a hole at y = 2, the tiles at 1 and 4
        // are stretched.
        if (!tile->IsMissingTile && (!above || above->IsMissingTile))
            tile->StretchImage();
    }
}
}
