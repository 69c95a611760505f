/*
 * Fits the shared hammer and sweeps to the card game.
 */
#pragma once

#include "Burst.h"

#include "game/levelkit/powerups/Hammer.h"
#include "game/levelkit/powerups/Sweep.h"

namespace Solitaire
{
// Knocks one card off the board.
class HammerConsumable : public Hammer
{
public:
    // Set by whoever creates the hammer, straight after creation; while empty, a hit does nothing.
    Ref<Solitaire::Card> Card;

private:
    void Hit() override;

    FIELDS_OF(Hammer)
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
