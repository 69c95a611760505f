#pragma once

#include "BoardPos.h"
#include "engine/world/Template.h"

namespace Match3
{
class Tile;

// A cell's share of the frame around the board and its holes: a line on each open side, and the corners where the
// frame turns.
class TileBorder : public Component
{
public:
    void SetBorder(const Tile& tile);

protected:
    // What the frame encloses.
    virtual bool IsInside(BoardPos pos) const;

private:
    Asset<Template> _borderLinePrefab;
    Asset<Template> _borderCornerPrefab;      // for the upper left corner
    Asset<Template> _borderInnerCornerPrefab; // for the lower right one, where the board goes on around a hole
    float _thickness = 0.1875f;

    void LayLine(BoardPos side);
    void LayCorner(const Asset<Template>& prefab, BoardPos corner, bool flipX, bool flipY);

    FIELDS(_borderLinePrefab, _borderCornerPrefab, _borderInnerCornerPrefab, _thickness)
};
}
