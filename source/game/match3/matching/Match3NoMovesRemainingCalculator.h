#pragma once

#include "NoMovesRemainingCalculator.h"
#include "game/match3/pieces/PieceType.h"

namespace Match3
{
class MoveSearch;

class Match3NoMovesRemainingCalculator : public NoMovesRemainingCalculator
{
public:
    bool HasMovesRemaining() override; // a powerup is always a move
    bool NeedsReshuffle() override;
    void Shuffle(int maxShuffles, bool allowAutomatches, bool allowSpecialPieces, bool didReplacement) override;

private:
    std::size_t _hopelessBoard = 0; // nothing to be done until it changes

    static bool IsAcceptable(bool allowAutomatches);
    void ReplacePieces(bool allowSpecialPieces);
    bool BuildMove(bool allowAutomatches, bool allowSpecialPieces);
    bool BuildMove(const MoveSearch& shape, const std::vector<Ref<Tile>>& tiles, bool allowAutomatches);
    static std::size_t DescribeBoard();
};
}
