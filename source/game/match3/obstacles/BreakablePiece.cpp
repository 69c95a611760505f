/*
 * Switches parts on and off as whole objects, and checks that there are enough of them for the
 * hits asked for.
 */
#include "BreakablePiece.h"

#include "engine/core/Log.h"
#include "engine/drawing/SpriteRenderer.h"

REGISTER_COMPONENT(Match3::BreakablePiece)

namespace Match3
{
void BreakablePiece::Init(bool show)
{
    // The old flag comes back from the exchange, so only the first Init stores the order. A later
    // one could store a changed order, and ResetSortOrder would return to that.
    if (!std::exchange(_knowsOrder, true)) // grass that is set up anew may lie behind a curtain
        _startLayerOrder = _rend->Order;
    GetObject().SetActive(show);
}

bool BreakablePiece::CanShow(int hits, std::size_t parts, std::string_view kind)
{
    // Compared as int, because a negative number of hits would become a huge unsigned one.
    if (static_cast<int>(parts) < hits)
        Log::Error("Missing sprite for {} {}", kind, hits);
    else if (hits <= 0)
        Log::Error("{} cannot have {} hits remaining!", kind, hits);
    else
        return true;
    return false;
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
