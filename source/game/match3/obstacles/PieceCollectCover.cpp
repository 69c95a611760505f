/*
 * Turns away covers with a side under two cells, and moves the obstacles on its tiles behind it or
 * back.
 */
#include "PieceCollectCover.h"

#include "engine/core/Log.h"
#include "game/match3/board/Tile.h"

namespace Match3
{
namespace
{
constexpr int SmallestSide = 2;
}

bool PieceCollectCover::CheckSize()
{
    // Both sides count: 1x3 fails. After false the caller must stop, as the object has left its
    // tiles and been destroyed.
    if (GetWidth() >= SmallestSide && GetHeight() >= SmallestSide)
        return true;
    Log::Error("[{}] {} is too small. Please set it to a minimum of 2x2", GetType().ShortName, GetObject().Name);
    LeaveTiles();
    GetObject().Destroy();
    return false;
}

void PieceCollectCover::AdjustBehindLayerObstacles(bool restore)
{
    for (const Ref<Tile>& tile : Tiles)
        for (const Ref<Obstacle>& obstacle : tile->GetObstacles())
            if (restore)
                obstacle->ResetSortOrder();
            else
                obstacle->ChangeSortOrder(BEHIND_OBSTACLE_HIGHEST_LAYER_ORDER);
}
}
