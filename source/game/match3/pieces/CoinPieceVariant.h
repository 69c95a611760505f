#pragma once

#include "PieceVariant.h"

namespace Match3
{
// Whatever breaks a coin sends it to the player's purse.
class CoinPieceVariant : public PieceVariant
{
public:
    bool OnMatched(int numHits, Referable* source, const SharedMatch& match) override;
};
}
