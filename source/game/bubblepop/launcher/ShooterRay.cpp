/*
 * Makes the straight piece of the aim line known as a component.
 */
#include "ShooterRay.h"

REGISTER_COMPONENT(BubblePop::ShooterRay)
