#pragma once

namespace Match3
{
class Tile;

// What a running tutorial lets the player swap.
class TutorialSwaps
{
public:
    // Two of the tiles that its stage points at; any two when it points at none.
    static bool Allow(const Tile& from, const Tile& to);
    static bool IsSwapAwaited(); // then a tap fires no powerup
};
}
