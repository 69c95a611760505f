#pragma once

#include "Bomb.h"

#include <vector>

namespace Match3
{
// A blast that runs over the whole board in waves and reaches each cell once.
class WaveBomb : public Bomb
{
protected:
    using Queue = std::vector<Ref<Tile>>;

    TileSet _visitedTiles; // queued or hit

    void Reach(Tile* tile, Queue& wave); // unless an earlier wave did
    void ReachNeighbours(const Tile& tile, Queue& wave);
};
}
