#pragma once

#include "Bomb.h"

#include <vector>

namespace Match3
{
// Two disco balls: the board stands still, and a wave runs over all of it, one step a frame.
class DiscoBomb : public Bomb
{
public:
    void Init(int radius) override; // reaches everything, whatever the radius
    void PlaySound();               // called by its animation

private:
    static constexpr float HALO_SCALE = 30;

    TileSet _visitedTiles;
    std::vector<Ref<Tile>> _checkNowQueue; // the front of the wave
    std::vector<Ref<Tile>> _checkLaterQueue;

    void HitAlgorithm() override;
    void OnExploding() override;
    void Spread(const Tile& tile);

    OPERATIONS(PlaySound)
};
}
