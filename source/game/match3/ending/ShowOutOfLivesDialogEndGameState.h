#pragma once

#include "game/common/ending/LevelOutOfLivesState.h"

namespace Match3
{
class ShowOutOfLivesDialogEndGameState : public Common::LevelOutOfLivesState
{
};
}
