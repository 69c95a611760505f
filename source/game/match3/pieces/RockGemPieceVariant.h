#pragma once

#include "MultiHitPieceVariant.h"

namespace Match3
{
// Its rock minds only powerups; the gem inside breaks beside any match.
class RockGemPieceVariant : public MultiHitPieceVariant
{
public:
    RockGemPieceVariant();

    void OnSelected() override { HitsRemaining = _numBurstHits + _numMatchHits; }
    bool IsValidMatch(Match3::PieceType matchedColor) const override;

private:
    int _numBurstHits = 1;
    int _numMatchHits = 1;

    FIELDS_OF(MultiHitPieceVariant, _numBurstHits, _numMatchHits)
};
}
