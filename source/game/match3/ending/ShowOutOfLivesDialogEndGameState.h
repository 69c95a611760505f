/*
 * Gives the shared out-of-lives state a Match3 type, changing nothing.
 */
#pragma once

#include "game/levelframe/ending/LevelOutOfLivesState.h"

namespace Match3
{
class ShowOutOfLivesDialogEndGameState : public Common::LevelOutOfLivesState
{
};
}
