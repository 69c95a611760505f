/*
 * Registers the out of lives state, which adds nothing to LevelOutOfLivesState.
 */
#include "ShowOutOfLivesEndGameState.h"

REGISTER_COMPONENT(ShowOutOfLivesEndGameState)
