#pragma once

#include "game/common/ending/LevelShopState.h"

class ShowShopEndGameState : public Common::LevelShopState
{
};
