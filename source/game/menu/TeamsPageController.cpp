/*
 * Registers the friends page as a component; its behaviour is inherited.
 */
#include "TeamsPageController.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"

REGISTER_COMPONENT(Common::TeamsPageController)
