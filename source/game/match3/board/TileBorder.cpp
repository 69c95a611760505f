/*
 * Builds a tile's part of the frame out of new objects. SetBorder asks IsInside about the
 * neighbours, lays a line towards each side that is outside, then checks the four diagonals for
 * corners. A second call on the same tile would lay a second set over the first.
 */
#include "TileBorder.h"

#include "Board.h"
#include "engine/drawing/SpriteRenderer.h"

REGISTER_COMPONENT(Match3::TileBorder)

namespace Match3
{
namespace
{
Vector2 ToVector(BoardPos step)
{
    return {static_cast<float>(step.X), static_cast<float>(step.Y)};
}
}

bool TileBorder::IsInside(BoardPos pos) const
{
    const Tile* tile = Board::Instance->GetTile(pos);
    return tile && !tile->IsMissingTile;
}

void TileBorder::SetBorder(const Tile& tile)
{
    if (!IsInside(tile.BoardPos))
        return;
    for (const BoardPos side : Board::AdjacentOffsets)
        if (!IsInside(tile.BoardPos + side))
            LayLine(side);

    for (const BoardPos corner : {Left + Up, Right + Up, Left + Down, Right + Down})
    {
        const bool goesOnAside = IsInside(tile.BoardPos + BoardPos{corner.X, 0});
        const bool goesOnUpright = IsInside(tile.BoardPos + BoardPos{0, corner.Y});
        if (goesOnAside != goesOnUpright || IsInside(tile.BoardPos + corner))
            continue; // straight on, or two cells that touch by their corners
        // Two inside neighbours around an outside diagonal make an inner corner, two outside ones
        // an outer corner. A cell standing alone gets four lines and four outer corners.
        if (goesOnAside)
            LayCorner(_borderInnerCornerPrefab, corner, corner.X<0, corner.Y> 0);
        else
            LayCorner(_borderCornerPrefab, corner, corner.X > 0, corner.Y < 0);
    }
}

void TileBorder::LayLine(BoardPos side)
{
    Object& line = Object::Create(*_borderLinePrefab, &GetObject());
    // Half a cell plus half the thickness: 0.5 + 0.1875 / 2 = 0.59375 from the cell's centre.
    line.SetLocalPosition(ToVector(side) * (0.5f + _thickness / 2));
    line.SetUp(ToVector(side));
}

void TileBorder::LayCorner(const Asset<Template>& prefab, BoardPos corner, bool flipX, bool flipY)
{
    Object& piece = Object::Create(*prefab, &GetObject());
    piece.SetLocalPosition(ToVector(corner) * (0.5f + _thickness / 2));
    piece.Get<SpriteRenderer>()->FlipX = flipX;
    piece.Get<SpriteRenderer>()->FlipY = flipY;
}
}
