#pragma once

#include "ObstacleType.h"

#include "game/match3/board/LevelRecords.h"
#include "game/match3/input/Directions.h"
#include "game/match3/pieces/PieceType.h"

#include <vector>

namespace Match3
{
// One obstacle to place. Sizes below 1 keep those of its template; explicit cells replace the area.
struct ObstacleInfo
{
    Match3::ObstacleType ObstacleType = Match3::ObstacleType::NONE;
    PieceType ColorType = PieceType::NONE;
    std::vector<PieceType> IgnoreColorTypes;
    int Width = -1;
    int Height = -1;
    Directions Direction = Directions::NONE;
    int HitsRemaining = 1;
    int Index = 0; // its place in the level file's list
    std::vector<TilePosition> TilePositions;
};
}
