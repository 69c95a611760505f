/*
 * Keeps the target from Use until the animation calls for the strike in OnHammerShown.
 */
#pragma once

#include "Consumable.h"

namespace Match3
{
// Smashes one tile.
class HammerConsumable : public Consumable
{
public:
    void Use(Tile* target) override;
    void Shake();

private:
    Ref<Tile> _target;

    void OnHammerShown();

    FIELDS_OF(Consumable)
    OPERATIONS(Shake)
};
}
