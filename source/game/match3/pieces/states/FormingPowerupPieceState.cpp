#include "FormingPowerupPieceState.h"

REGISTER_COMPONENT(Match3::FormingPowerupPieceState)
