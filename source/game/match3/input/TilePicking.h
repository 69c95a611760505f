#pragma once

#include "engine/core/Vector.h"

#include <optional>

namespace Match3
{
class Tile;

// What the finger is on. It has a place on the board only while it is over a tile.
class GetTileUnderMouse
{
public:
    static Tile* Run();
};

class GetMousePositionGame
{
public:
    static std::optional<Vector2> Run();
};
}
