#include "HoldPieceState.h"

REGISTER_COMPONENT(Match3::HoldPieceState)
