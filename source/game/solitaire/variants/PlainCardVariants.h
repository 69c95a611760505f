/*
 * Declares the two behaviours without any obstacle: the normal card, and the wild one.
 */
#pragma once

#include "CardVariant.h"

namespace Solitaire
{
class NormalCardVariant : public CardVariant
{
public:
    void OnClicked() override;
    void OnHitByBurst(Vector2 impact) override { KnockOff(impact); }

private:
    FIELDS_OF(CardVariant)
};

// On the discard pile, everything fits on it.
class WildCardVariant : public CardVariant
{
public:
    // Doesn't ask which side is up, so both show the same picture.
    void UpdateView() override { GetCardView().SetSprite(_sprite); }

private:
    Asset<Picture> _sprite;

    FIELDS_OF(CardVariant, _sprite)
};
}
