/*
 * Supplies the base class's reshuffle with its test for a usable board and its last resort,
 * painting a move into the pieces already there.
 */
#pragma once

#include "NoMovesRemainingCalculator.h"

namespace Match3
{
class MoveSearch;

class Match3NoMovesRemainingCalculator : public NoMovesRemainingCalculator
{
public:
    bool HasMovesRemaining() override; // a powerup is always a move

private:
    bool IsAcceptable(bool allowAutomatches) override;
    bool BuildMove(bool allowAutomatches, bool allowSpecialPieces) override;
    bool BuildMove(const MoveSearch& shape, const std::vector<Ref<Tile>>& tiles, bool allowAutomatches);
};
}
