/*
 * When the bush goes, it leaves its tiles, grows grass over its bounding rectangle and one cell
 * beyond on each side, and then removes itself. GrowGrass renews grass that is there or creates
 * it, and only new grass raises the goal.
 */
#include "BushObstacle.h"

#include "GrassObstacle.h"
#include "ObstacleFactory.h"

#include "engine/core/Log.h"
#include "game/match3/board/Board.h"
#include "game/match3/board/SoundDictionary.h"
#include "game/match3/goals/GoalsManager.h"

#include <algorithm>

REGISTER_COMPONENT(Match3::BushObstacle)

namespace Match3
{
BushObstacle::BushObstacle()
    : SturdyObstacle({"RUN", SoundDictionary::BUSH_HIT, SoundDictionary::BUSH_MATCH, GoalType::BUSH})
{
}

void BushObstacle::Vanish()
{
    // The bush itself blocks grass, so GrowGrass would skip these tiles if it still stood on them.
    LeaveTiles(); // grass grows there too
    SpreadGrass();
    RemoveFromBoard();
}

void BushObstacle::SpreadGrass() const
{
    if (Tiles.empty())
        return Log::Error("{} is missing Tiles to spawn Grass", GetObject().Name);
    BoardPos low = Tiles.front()->BoardPos;
    BoardPos high = low;
    for (const Ref<Tile>& tile : Tiles)
    {
        low = {std::min(low.X, tile->BoardPos.X), std::min(low.Y, tile->BoardPos.Y)};
        high = {std::max(high.X, tile->BoardPos.X), std::max(high.Y, tile->BoardPos.Y)};
    }
    // A bush from (3, 4) to (4, 5) reaches x 2 to 5 and y 3 to 6, which is 16 cells; those without
    // a tile are passed over.
    for (int x = low.X - 1; x <= high.X + 1; ++x)
        for (int y = low.Y - 1; y <= high.Y + 1; ++y)
            if (const Tile* tile = Board::Instance->GetTile(x, y))
                GrowGrass(*tile);
}

void BushObstacle::GrowGrass(const Tile& tile)
{
    const auto& obstacles = tile.GetObstacles();
    if (tile.IsMissingTile ||
        std::ranges::any_of(obstacles, [](const Ref<Obstacle>& obstacle) { return obstacle->BlocksGrassSpawning(); }))
        return;

    // Grass that is found is used again, so the tile doesn't get a second one.
    const auto known = std::ranges::find_if(obstacles, [](const auto& obstacle) { return obstacle->IsGrass(); });
    auto* grass = known == obstacles.end() ? nullptr : dynamic_cast<GrassObstacle*>(known->Get());
    if (!grass)
    {
        const auto [x, y] = tile.BoardPos;
        grass = dynamic_cast<GrassObstacle*>(
            ObstacleFactory::Instance->CreateObstacle(ObstacleType::GRASS_2, PieceType::NONE, x, y));
        if (!grass)
            return Log::Error("Could not create obstacle of type GRASS_2 at Tile_({}, {})", x, y);
        GoalsManager::Instance->Increment(GoalType::GRASS, PieceType::NONE, -1); // one more to clear
    }
    // Old grass passes here as well, so a single layer becomes two again without a change to the
    // goal.
    grass->SetTypeAndColor(ObstacleType::GRASS_2, PieceType::NONE);
    grass->SpawnIn();
}
}
