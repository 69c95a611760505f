/*
 * Builds a tile's border against the whole shelf, so edges between its own tiles can be told from
 * outer ones.
 */
#include "TeacupShelfBorder.h"

#include "Obstacle.h"

#include "game/match3/board/Tile.h"

REGISTER_COMPONENT(Match3::TeacupShelfBorder)

namespace Match3
{
void TeacupShelfBorder::SetBorder(const Obstacle& shelf, const Tile& tile)
{
    // Set first, because IsInside reads it.
    _master = &shelf;
    TileBorder::SetBorder(tile);
}

bool TeacupShelfBorder::IsInside(BoardPos pos) const
{
    return std::ranges::any_of(_master->Tiles,
                               [&](const Ref<Tile>& tile) { return tile->BoardPos == pos && !tile->IsMissingTile; });
}
}
