/*
 * Registers the swapper for piece types, whose behaviour comes from its base template.
 */
#include "PieceTypeSpriteLibrarySwapper.h"

REGISTER_COMPONENT(Match3::PieceTypeSpriteLibrarySwapper)
