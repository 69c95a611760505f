/*
 * Registers PlainMode, the mode that LevelKitTest adds to an object, as a component.
 */
#include "LevelKitTest.h"

REGISTER_COMPONENT(PlainMode)
