/*
 * Builds an obstacle from its level entry: picks the template, works out the cells, enters it on
 * the tiles, and then lets the kind set itself up. A call returns an obstacle whose Tiles hold
 * every one of its cells, or null when the template, its component or a tile is lacking. Helpers
 * take the same path, started from within the set-up of the obstacle they belong to, so creation
 * can nest.
 */
#include "ObstacleFactory.h"

#include "HelperObstacle.h"

#include "engine/core/Log.h"
#include "engine/world/Template.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/BoardView.h"
#include "game/match3/board/LevelConfigFile.h"
#include "game/match3/board/Tile.h"
#include "game/match3/session/GameModeBase.h"
#include "game/match3/session/Match3GameSettings.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::ObstacleFactory)

namespace Match3
{
namespace
{
// "CRATE_2" at (2, 5) is called "Crate_2_5".
std::string MakeName(ObstacleType type, BoardPos anchor)
{
    std::string name = NameOf(type);
    std::transform(name.begin() + 1, name.end(), name.begin() + 1,
                   [](unsigned char letter) { return std::tolower(letter); });
    return fmt::format("{}_{}_{}", name, anchor.X, anchor.Y);
}

// False when a cell lies off the board; then no tile lists the obstacle.
bool PlaceOnTiles(Obstacle& obstacle, const std::vector<BoardPos>& cells)
{
    for (const BoardPos cell : cells)
    {
        Tile* tile = Board::Instance->GetTile(cell);
        if (!tile)
        {
            // Takes back just the AddObstacle calls made below: with helpers the first tile alone
            // lists the obstacle, otherwise each tile taken so far does.
            for (const Ref<Tile>& taken : obstacle.Tiles)
                if (taken == obstacle.Tiles.front() || !obstacle.UsesHelpers())
                    taken->RemoveObstacle(obstacle);
            obstacle.Tiles.clear();
            return false;
        }
        if (obstacle.HideTile)
            tile->HideImage();
        // The first cell becomes the anchor. Further cells are noted in Tiles, but don't list the
        // obstacle when helpers are to stand there.
        if (obstacle.Tiles.empty() || !obstacle.UsesHelpers())
            tile->AddObstacle(obstacle);
        obstacle.Tiles.emplace_back(tile);
    }
    return true;
}

Vector2 GetPlace(const Obstacle& obstacle, const std::vector<BoardPos>& cells)
{
    const BoardView& view = *Board::Instance->BoardView;
    if (!obstacle.DoPositionInCenter())
        return view.GetTileRestPos(cells.front());
    // The mean of all cells: two side by side put the obstacle halfway between their rest
    // positions.
    Vector2 sum;
    for (const BoardPos cell : cells)
        sum += view.GetTileRestPos(cell);
    return sum / static_cast<float>(cells.size());
}
}

void ObstacleFactory::OnCreated()
{
    Instance = this;
}

void ObstacleFactory::CreateInitialObstacles(const Board& board, const LevelConfigFile& config)
{
    // Each entry is anchored at the tile it is listed for, unless it names positions of its own.
    for (const Ref<Tile>& tile : board.GetAllTiles())
        for (const ObstacleInfo& info : config.GetObstacles(tile->BoardPos.X, tile->BoardPos.Y))
            CreateObstacle(info, tile->BoardPos.X, tile->BoardPos.Y);
}

// Anchored cells grow to the right and up, unless the obstacle points the other way.
std::vector<BoardPos> ObstacleFactory::LayOut(const Obstacle& kind, const ObstacleInfo& info, BoardPos anchor)
{
    // Positions given in the info win over size, direction and even the anchor passed in; the
    // first of them leads the list instead.
    std::vector<BoardPos> cells;
    for (const TilePosition& position : info.TilePositions)
        if (std::ranges::find(cells, position.GetBoardPos()) == cells.end()) // one part for each cell
            cells.push_back(position.GetBoardPos());
    if (!cells.empty())
        return cells;

    // A size of 2 by 1 at (4, 4) gives (4, 4) and (5, 4), or (4, 4) and (3, 4) when it points
    // LEFT. Column 0, row 0 comes first, so the anchor leads the list.
    const int width = info.Width >= 1 ? info.Width : kind.GetWidth();
    const int height = info.Height >= 1 ? info.Height : kind.GetHeight();
    const int columnStep = info.Direction == Directions::LEFT ? -1 : 1;
    const int rowStep = info.Direction == Directions::DOWN ? -1 : 1;
    for (int column = 0; column < width; ++column)
        for (int row = 0; row < height; ++row)
            cells.push_back({anchor.X + column * columnStep, anchor.Y + row * rowStep});
    return cells;
}

Obstacle* ObstacleFactory::CreateObstacle(ObstacleType obstacleType, PieceType colorType, int x, int y)
{
    return CreateObstacle(ObstacleInfo{.ObstacleType = obstacleType, .ColorType = colorType}, x, y);
}

Obstacle* ObstacleFactory::CreateObstacle(const ObstacleInfo& obstacleInfo, int x, int y, Object* targetParent)
{
    const Match3GameSettings& settings = *GameModeBase::Instance->GameSettings;
    const Template* blueprint = settings.GetObstaclePrefab(obstacleInfo.ObstacleType);
    if (!blueprint)
        return nullptr;

    Object& object = Object::Create(*blueprint, targetParent ? targetParent : _obstaclesParent.Get());
    auto* obstacle = object.Get<Obstacle>();
    if (!obstacle)
    {
        Log::Error("The template {} holds no obstacle.", blueprint->GetName());
        object.Destroy();
        return nullptr;
    }
    // Comes before the set-up below, where a kind may read these hits or, like the mole box,
    // replace them.
    obstacle->SetSettings(obstacleInfo);
    const std::vector<BoardPos> cells = LayOut(*obstacle, obstacleInfo, {x, y});
    if (!PlaceOnTiles(*obstacle, cells))
    {
        Log::Error("Cannot find tile with position ({},{}) to place the {} Obstacle.", x, y,
                   NameOf(obstacleInfo.ObstacleType));
        object.Destroy();
        return nullptr;
    }
    // Must precede SetObstacleType, where CreateHelpers measures the helpers' places from this
    // one.
    object.SetLocalPosition(GetPlace(*obstacle, cells));
    object.Name = MakeName(obstacleInfo.ObstacleType, cells.front());

    // Kinds rely on this order: the colour comes last.
    obstacle->SetIgnoreColorTypes(obstacleInfo.IgnoreColorTypes);
    obstacle->SetObstacleType(obstacleInfo.ObstacleType);
    // Kinds may set their own hits: a box with 3 moles reports an entry of 5, while an entry of 1
    // or less passes unreported.
    if (obstacleInfo.HitsRemaining > 1 && obstacle->HitsRemaining != obstacleInfo.HitsRemaining)
        Log::Error("{} takes {} hits, whatever the level says", object.Name, obstacle->HitsRemaining);
    obstacle->SetColorType(obstacleInfo.ColorType);

    obstacle->OnPlaced(obstacleInfo);
    return obstacle;
}

HelperObstacle* ObstacleFactory::CreateHelperObstacle(ObstacleType helperType, Obstacle& parentObstacle, int x, int y,
                                                      Object* targetParent)
{
    const ObstacleInfo info{.ObstacleType = helperType};
    auto* helper = dynamic_cast<HelperObstacle*>(CreateObstacle(info, x, y, targetParent));
    // Null when creation failed or the template holds another class. The link is made only now, so
    // the helper's own SetObstacleType and OnPlaced run before ParentObstacle is set here.
    if (helper)
        helper->ParentObstacle = &parentObstacle;
    return helper;
}
}
