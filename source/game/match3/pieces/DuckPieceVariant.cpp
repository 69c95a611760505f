#include "DuckPieceVariant.h"

#include "Piece.h"

REGISTER_COMPONENT(Match3::DuckPieceVariant)

namespace Match3
{
void DuckPieceVariant::SetSize(Match3::PieceType pieceType)
{
    if (pieceType != Match3::PieceType::BIGDUCK)
        return;
    _width = _bigDuckWidth;
    _height = _bigDuckHeight;
}

void DuckPieceVariant::InitLittleDuck()
{
    Show(true, false);
}

void DuckPieceVariant::InitBigDuck(Match3::Piece& masterPiece)
{
    _masterPiece = &masterPiece;
    _isSupremeBigDuckPrime = Piece == &masterPiece;
    _isLinkedDuck = !_isSupremeBigDuckPrime;
    if (_isLinkedDuck)
        IsSwipable = false; // nobody drags a piece that can't be seen out of the duck
    Show(false, _isSupremeBigDuckPrime);
}

void DuckPieceVariant::Show(bool little, bool big)
{
    if (_littleDuckTransform)
        _littleDuckTransform->SetActive(little);
    if (_bigDuckTransform)
        _bigDuckTransform->SetActive(big);
}
}
