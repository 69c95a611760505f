#pragma once

#include "game/common/ending/LevelOutOfLivesState.h"

class ShowOutOfLivesEndGameState : public Common::LevelOutOfLivesState
{
};
