#include "BreakablePiece.h"

#include "engine/drawing/SpriteRenderer.h"

REGISTER_COMPONENT(Match3::BreakablePiece)

namespace Match3
{
void BreakablePiece::Init(bool show)
{
    _startLayerOrder = _rend->Order;
    GetObject().SetActive(show);
}

void BreakablePiece::SetColor(PieceType color)
{
    const auto* pair = PieceTypeSpritePair::GetPairFromList(color, _pieceTypeSpritePairs);
    if (!pair)
        return;
    _rend->Sprite = pair->_sprite;
    ColorType = color;
}

void BreakablePiece::Break()
{
    PieceTypeGameObjectPair::Create(_matchEffectPrefabs, ColorType, GetObject().GetPosition());
    Hide();
}

void BreakablePiece::ChangeSortOrder(int order)
{
    _rend->Order = order;
}
}
