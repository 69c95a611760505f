#pragma once

#include "engine/Component.h"

namespace Match3
{
// Knows whether the player still has a move.
class NoMovesRemainingCalculator : public Component
{
public:
    static inline Ref<NoMovesRemainingCalculator> Instance;

    virtual bool HasMovesRemaining() = 0;
    virtual void Shuffle(int maxShuffles, bool allowAutomatches, bool allowSpecialPieces, bool didReplacement) = 0;
    virtual bool NeedsReshuffle() = 0;
};
}
