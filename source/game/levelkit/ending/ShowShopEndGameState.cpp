/*
 * Registers the shop state, which adds nothing to LevelShopState.
 */
#include "ShowShopEndGameState.h"

REGISTER_COMPONENT(ShowShopEndGameState)
