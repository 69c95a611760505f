/*
 * Sets the drawing order of a powerup's flash, if it has a sorting group.
 */
#include "PowerupFormMatchEffect.h"

#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/SortingGroup.h"

REGISTER_COMPONENT(Match3::PowerupFormMatchEffect)

namespace Match3
{
void PowerupFormMatchEffect::Init(int sortingLayer)
{
    if (sortingGroup)
        sortingGroup->Order = sortingLayer;
}
}
