#pragma once

#include "Consumable.h"

namespace Match3
{
// Deals the board anew.
class ShuffleConsumable : public Consumable
{
public:
    void OnClick() const; // asked of the one in the template, when the player confirms
    void Use(Tile* target) override;

private:
    int SHUFFLE_ATTEMPTS = 100;
    Ref<Object> _darkBackground;

    void OnAnimationComplete();

    FIELDS_OF(Consumable, _darkBackground)
};
}
