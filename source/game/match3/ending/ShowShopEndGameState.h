#pragma once

#include "game/common/ending/LevelShopState.h"

namespace Match3
{
class ShowShopEndGameState : public Common::LevelShopState
{
public:
    int CurrentContinueCost = 0;

    void DoFreeContinue();

private:
    FIELDS_OF(LevelShopState)
    WATCH(CurrentContinueCost)
};
}
