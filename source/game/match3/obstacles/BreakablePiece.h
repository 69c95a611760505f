#pragma once

#include "engine/world/Component.h"
#include "game/match3/pieces/PieceTypePairs.h"

class SpriteRenderer;

namespace Match3
{
// A part of an obstacle that is there or gone: a layer of grass, a link of a chain.
class BreakablePiece : public Component
{
public:
    PieceType ColorType = PieceType::NONE;

    virtual void Init(bool show);
    virtual void SetColor(PieceType color); // unknown colours change nothing
    virtual void Break();

    void Show() { GetObject().SetActive(true); }
    void Hide() { GetObject().SetActive(false); }
    void ChangeSortOrder(int order);
    void ResetSortOrder() { ChangeSortOrder(_startLayerOrder); }

protected:
    Ref<SpriteRenderer> _rend;
    std::vector<PieceTypeSpritePair> _pieceTypeSpritePairs;
    std::vector<PieceTypeGameObjectPair> _matchEffectPrefabs; // left behind when it breaks
    int _startLayerOrder = 0;
    bool _knowsOrder = false;

    FIELDS(_rend, _pieceTypeSpritePairs, _matchEffectPrefabs)
    WATCH(ColorType)
};
}
