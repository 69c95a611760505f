/*
 * Gives level endings an out of lives state of their own type.
 */
#pragma once

#include "game/levelframe/ending/LevelOutOfLivesState.h"

class ShowOutOfLivesEndGameState : public Common::LevelOutOfLivesState
{
};
