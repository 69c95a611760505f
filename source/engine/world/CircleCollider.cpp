/*
 * Makes the circle collider known to the engine's component types.
 */
#include "CircleCollider.h"

REGISTER_COMPONENT(CircleCollider)
