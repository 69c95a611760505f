#pragma once

#include "game/match3/matching/NoMovesRemainingCalculator.h"

namespace BlockBlast
{
// A move is a group that becomes something. On a board that rests without one the pieces are dealt anew.
class BlockBlastNoMovesRemainingCalculator : public Match3::NoMovesRemainingCalculator
{
public:
    bool HasMovesRemaining() override;

    void LateUpdate() override;

private:
    static constexpr int MAX_SHUFFLES = 100;

    bool BuildMove(bool allowAutomatches, bool allowSpecialPieces) override; // two neighbours of one colour
};
}
