#pragma once

#include "Match3Swiping.h"

namespace Match3
{
class Tile;

// The finger has reached another tile.
class TileSwitchMatch3Swiping : public Match3Swiping
{
public:
    void StartSwiping() override;
    Directions CheckForSwipe() override;
    void StopSwiping() override {}

private:
    Ref<Tile> _startTile;
};
}
