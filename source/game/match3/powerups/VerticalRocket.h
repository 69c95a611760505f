/*
 * Holds the upper and lower halves and tells RocketPair which ways they fly, how far, and over
 * which tiles.
 */
#pragma once

#include "RocketPair.h"

namespace Match3
{
// Clears its column.
class VerticalRocket : public RocketPair
{
private:
    Ref<Rocket> _rocketUp;
    Ref<Rocket> _rocketDown;

    std::array<Half, 2> GetHalves() const override;
    int GetBoardLength() const override;
    std::vector<Ref<Tile>> GetLine() const override;

    FIELDS_OF(RocketPair, _rocketUp, _rocketDown)
};
}
