/*
 * Declares the bursts that cross the card by row or column, and the sweeps belonging to them. The
 * logic sits in Burst; the horizontal and vertical types mainly give each direction a component of
 * its own.
 */
#pragma once

#include "game/bingo/board/Tile.h"
#include "game/levelkit/powerups/Sweep.h"

namespace Bingo
{
// Flies across the card and matches every square that it touches.
class Burst : public Flying<::Burst>
{
private:
    // Squares already touched, matched ones included; each burst keeps its own list.
    std::vector<Ref<Tile>> _tilesHit;

    std::uint32_t GetContactMask() const override;
    void OnTouch(const Collider& what) override;
    static void OnHit(Tile& tile);

    FIELDS_OF(Flying<::Burst>)
};

class HorizontalBurst : public Burst
{
private:
    FIELDS_OF(Burst)
};

class VerticalBurst : public Burst
{
public:
    VerticalBurst() { _destOffset = {0, -20}; } // it comes from above

private:
    FIELDS_OF(Burst)
};

class HorizontalSweepConsumable : public HorizontalSweep
{
private:
    FIELDS_OF(HorizontalSweep)
};

class VerticalSweepConsumable : public VerticalSweep
{
private:
    FIELDS_OF(VerticalSweep)
};
}
