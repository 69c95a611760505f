#pragma once

#include "engine/drawing/Picture.h"
#include "engine/world/Component.h"
#include "game/match3/pieces/PieceType.h"

class SpriteRenderer;

namespace Match3
{
// One bottle of a potion cabinet. Each colour has a shape of its own.
class PotionBottle : public Component
{
public:
    PieceType GetColor() const { return _color; }
    void SetColor(PieceType color, const Asset<Picture>& sprite); // without a sprite it looks as before
    void OnMatched() { GetObject().SetActive(false); }

private:
    Ref<SpriteRenderer> _rend;
    PieceType _color = PieceType::NONE;

    FIELDS(_rend, _color)
};
}
