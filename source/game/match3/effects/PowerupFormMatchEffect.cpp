#include "PowerupFormMatchEffect.h"

#include "engine/SpriteRenderer.h"

REGISTER_COMPONENT(Match3::PowerupFormMatchEffect)

namespace Match3
{
void PowerupFormMatchEffect::Init(int sortingLayer)
{
    if (sortingGroup)
        sortingGroup->Order = sortingLayer;
}
}
