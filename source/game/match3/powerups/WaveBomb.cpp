/*
 * Spreads a wave from tile to neighbouring tile, queueing each one once and checking for larger
 * obstacles where HitTiles lacks the tile.
 */
#include "WaveBomb.h"

#include "game/match3/board/Board.h"

namespace Match3
{
void WaveBomb::Reach(Tile* tile, Queue& wave)
{
    if (!tile || !_visitedTiles.insert(tile).second)
        return;
    if (!HitTiles->contains(tile))
        CheckMultiTileObstacles(*tile);
    wave.emplace_back(tile);
}

void WaveBomb::ReachNeighbours(const Tile& tile, Queue& wave)
{
    for (const Match3::BoardPos way : {Up, Right, Down, Left})
        Reach(Board::Instance->GetTile(tile.BoardPos + way), wave);
}
}
