/*
 * Gives level endings a shop state of their own type.
 */
#pragma once

#include "game/levelframe/ending/LevelShopState.h"

class ShowShopEndGameState : public Common::LevelShopState
{
};
