/*
 * Reports a swipe once the finger is over another tile than at StartSwiping, which therefore has
 * to come first.
 */
#include "TileSwitchMatch3Swiping.h"

#include "TilePicking.h"

#include "game/match3/board/Tile.h"

REGISTER_COMPONENT(Match3::TileSwitchMatch3Swiping)

namespace Match3
{
void TileSwitchMatch3Swiping::StartSwiping()
{
    _startTile = GetTileUnderMouse::Run();
}

Directions TileSwitchMatch3Swiping::CheckForSwipe()
{
    const Tile* tile = GetTileUnderMouse::Run();
    if (!_startTile || !tile || _startTile == tile)
        return Directions::NONE;
    // Sideways goes before up and down: from (2, 2) to (3, 5) is RIGHT.
    const BoardPos way = tile->BoardPos - _startTile->BoardPos;
    if (way.X != 0)
        return way.X > 0 ? Directions::RIGHT : Directions::LEFT;
    return way.Y > 0 ? Directions::UP : Directions::DOWN;
}
}
