/*
 * Declares the pot's closing animation, which needs one SetUp call and then removes itself.
 */
#pragma once

#include "VariantExplodeAnimationSystem.h"

namespace Match3
{
// An emptied honey pot breaks.
class HoneyPotExplodeAnimationSystem : public VariantExplodeAnimationSystem
{
public:
    void SetUp();
    void PlaySound() override;

private:
    void OnExplode();

    FIELDS_OF(VariantExplodeAnimationSystem)
};
}
