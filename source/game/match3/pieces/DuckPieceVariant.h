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
    void SetLibrary(); // a duck without a colour takes any that it has a look for
    void BreakTethered();

    bool IsValidMatch(Match3::PieceType) const override { return _matched; }
    bool CanBeHit() const override { return false; }
    VariantExplodeAnimationSystem* GetVariantExplodeAnimationSystem() override;
    void Update() override;

private:
    Ref<Object> _littleDuckTransform;
    Ref<Object> _bigDuckTransform;
    int _bigDuckWidth = 2;
    int _bigDuckHeight = 2;
    bool _isSupremeBigDuckPrime = false;
    bool _isLinkedDuck = false;
    Ref<Match3::Piece> _masterPiece;
    Ref<Object> _currentDuckTransform;
    bool _matched = false; // it has reached the bottom

    void Show(bool little, bool big);

    FIELDS_OF(PieceVariant, _littleDuckTransform, _bigDuckTransform, _bigDuckWidth, _bigDuckHeight)
    WATCH(_matched)
};
}
