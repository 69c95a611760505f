#pragma once

#include "VariantExplodeAnimationSystem.h"

namespace Match3
{
// A piggy bank gives up its coins.
class PiggyBankExplodeAnimationSystem : public VariantExplodeAnimationSystem
{
public:
    static constexpr int FINISH_STATE = 1;

    void SetUp();
    void PlaySound() override {} // the piece has done that

private:
    void OnFinish();

    FIELDS_OF(VariantExplodeAnimationSystem)
};
}
