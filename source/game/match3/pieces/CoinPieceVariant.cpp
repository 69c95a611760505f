/*
 * A matched coin spawns a flying coin at its piece's position and returns true, whatever hit it.
 */
#include "CoinPieceVariant.h"

#include "Piece.h"
#include "game/match3/goals/FlyingItems.h"

REGISTER_COMPONENT(Match3::CoinPieceVariant)

namespace Match3
{
bool CoinPieceVariant::OnMatched(int, Referable*, const SharedMatch&)
{
    FlyingCoin::Spawn(Piece->GetObject().GetPosition());
    return true;
}
}
