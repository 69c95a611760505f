/*
 * Registers the int version of SpriteLibrarySwapper as a component.
 */
#include "IntSpriteLibrarySwapper.h"

REGISTER_COMPONENT(Match3::IntSpriteLibrarySwapper)
