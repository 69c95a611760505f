/*
 * Gives a bottle its colour, which changes even when no sprite comes with it.
 */
#include "PotionBottle.h"

#include "engine/drawing/SpriteRenderer.h"

REGISTER_COMPONENT(Match3::PotionBottle)

namespace Match3
{
void PotionBottle::SetColor(PieceType color, const Asset<Picture>& sprite)
{
    _color = color;
    if (sprite)
        _rend->Sprite = sprite;
}
}
