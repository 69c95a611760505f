/*
 * Registers the out-of-lives state, whose behaviour is all inherited.
 */
#include "ShowOutOfLivesDialogEndGameState.h"

REGISTER_COMPONENT(Match3::ShowOutOfLivesDialogEndGameState)
