#include "Match.h"

#include "Tile.h"

namespace Match3
{
void Match::Combine(const Match& other)
{
    for (const Ref<Tile>& tile : other.Tiles)
        if (!Contains(*tile))
            Tiles.push_back(tile);
}

bool Match::Contains(const Tile& tile) const
{
    return std::ranges::any_of(Tiles, [&](const Ref<Tile>& own) { return own == &tile; });
}
}
