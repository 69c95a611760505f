/*
 * Registers a component that holds two fields and no logic.
 */
#include "TestRunTutorial.h"

REGISTER_COMPONENT(Common::TutorialKit::TestRunTutorial)
