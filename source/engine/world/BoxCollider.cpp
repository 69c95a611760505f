/*
 * Makes the box collider known to the engine's component types.
 */
#include "BoxCollider.h"

REGISTER_COMPONENT(BoxCollider)
