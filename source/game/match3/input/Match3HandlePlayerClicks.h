/*
 * Overrides the touch hooks of HandlePlayerClicks; AreSwappable and Swap are public, so a swap can
 * be tested or made without a touch.
 */
#pragma once

#include "HandlePlayerClicks.h"

namespace Match3
{
// Swipes swap two neighbours, taps fire powerups.
class Match3HandlePlayerClicks : public HandlePlayerClicks
{
public:
    static bool AreSwappable(const Tile& from, const Tile& to);
    void Swap(Tile& from, Tile& to);

private:
    void BeginTouch(Tile& tile) override;
    void Drag() override;
    void Release() override;
    bool IsBoardBusy() const override;
};
}
