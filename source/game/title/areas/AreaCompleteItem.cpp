/*
 * Registers the base component of what fills the chest's slots.
 */
#include "AreaCompleteItem.h"

REGISTER_COMPONENT(AreaCompleteItem)
