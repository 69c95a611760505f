#pragma once

#include "PieceState.h"

namespace Match3
{
// Plays its match animation and then breaks.
class MatchedPieceState : public PieceState
{
public:
    Ref<Match3::Piece> MatchedPiece; // the one of the match that started it

};
}
