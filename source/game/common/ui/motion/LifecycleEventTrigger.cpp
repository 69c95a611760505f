/*
 * Registers a component that fires one event on start and another on destruction.
 */
#include "LifecycleEventTrigger.h"

REGISTER_COMPONENT(Common::LifecycleEventTrigger)
