/*
 * Registers a component that only holds references; its Init does nothing.
 */
#include "LevelFraming.h"

REGISTER_COMPONENT(BubblePop::LevelFraming)
