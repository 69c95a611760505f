#include "MatchedPieceState.h"

REGISTER_COMPONENT(Match3::MatchedPieceState)
