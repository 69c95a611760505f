/*
 * Keeps the look and the scoring of burst cards in one base, while the three kinds differ only in
 * the state that SetOff chooses.
 */
#pragma once

#include "CardVariant.h"

namespace Solitaire
{
// Played whenever it is uncovered; a burst sets it off too.
class BurstCardVariant : public CardVariant
{
public:
    void UpdateView() override;
    void OnClicked() override;
    // The impact is dropped: the card isn't knocked away but goes off itself, and scores as if
    // tapped.
    void OnHitByBurst(Vector2) override { OnClicked(); }

protected:
    Asset<Picture> _sprite;

    virtual void SetOff() const = 0;

    FIELDS_OF(CardVariant, _sprite)
};

class RadialBurstCardVariant : public BurstCardVariant
{
    void SetOff() const override;
    FIELDS_OF(BurstCardVariant)
};

class VerticalBurstCardVariant : public BurstCardVariant
{
    void SetOff() const override;
    FIELDS_OF(BurstCardVariant)
};

class HorizontalBurstCardVariant : public BurstCardVariant
{
    void SetOff() const override;
    FIELDS_OF(BurstCardVariant)
};
}
