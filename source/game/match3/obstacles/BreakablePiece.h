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

    // Shows a part for each hit that the level file asks for. Where that can't be, the log says so and all stay as they
    // are.
    template <class Part>
    static void InitForHits(const std::vector<Ref<Part>>& parts, int hits, std::string_view kind)
    {
        if (CanShow(hits, parts.size(), kind))
            for (std::size_t index = 0; index < parts.size(); ++index)
                parts[index]->Init(static_cast<int>(index) < hits);
    }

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

private:
    static bool CanShow(int hits, std::size_t parts, std::string_view kind);
};
}
