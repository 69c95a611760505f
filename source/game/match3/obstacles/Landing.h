#pragma once

#include "engine/core/Ref.h"

#include <vector>

namespace Match3
{
class Piece;
class Tile;

// Where things come down that obstacles throw onto the board.
class Landing
{
public:
    // Nothing fills the cell or is on its way there, and a piece that lies there may go: none that a magic hat or
    // cauldron brewed for its goal.
    static bool IsAvailable(const Tile& tile);
    static std::vector<Ref<Tile>> GetAvailableTiles();

    // Until the thing lands nothing falls there, and the piece that it will change or replace waits.
    static void Claim(Tile& tile, Referable& thrower);
};
}
