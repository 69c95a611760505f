#pragma once

#include "PieceVariant.h"

namespace Match3
{
// Rides down to the bottom of the board, where it is collected. A big one is four pieces that move as one: the master
// shows the duck, the others are unseen.
class DuckPieceVariant : public PieceVariant
{
public:
    void SetSize(Match3::PieceType pieceType);
    void InitLittleDuck();
    void InitBigDuck(Match3::Piece& masterPiece);

private:
    Ref<Object> _littleDuckTransform;
    Ref<Object> _bigDuckTransform;
    int _bigDuckWidth = 2;
    int _bigDuckHeight = 2;
    bool _isSupremeBigDuckPrime = false;
    bool _isLinkedDuck = false;
    Ref<Match3::Piece> _masterPiece;

    void Show(bool little, bool big);

    FIELDS_OF(PieceVariant, _littleDuckTransform, _bigDuckTransform, _bigDuckWidth, _bigDuckHeight)
};
}
