/*
 * Holds the left and right halves and answers the three questions through which RocketPair learns
 * direction, distance and tiles.
 */
#pragma once

#include "RocketPair.h"

namespace Match3
{
// Clears its row.
class HorizontalRocket : public RocketPair
{
private:
    Ref<Rocket> _rocketLeft;
    Ref<Rocket> _rocketRight;

    std::array<Half, 2> GetHalves() const override;
    int GetBoardLength() const override;
    std::vector<Ref<Tile>> GetLine() const override;

    FIELDS_OF(RocketPair, _rocketLeft, _rocketRight)
};
}
