#pragma once

#include "engine/Component.h"

namespace Match3
{
class Tile;

// Draws the board's outline around a cell.
class TileBorder : public Component
{
public:
    void SetBorder(Tile& /*tile*/) {}
    virtual void AdjustCorner() {}
    virtual void GenerateLines(bool /*isTile*/) {}
};
}
