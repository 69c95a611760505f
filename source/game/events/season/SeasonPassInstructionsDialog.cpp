/*
 * Registers the instructions dialog as a component; its behaviour comes from BaseEventDialog.
 */
#include "SeasonPassInstructionsDialog.h"

#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "game/common/ui/hud/TimerView.h"

REGISTER_COMPONENT(Common::SeasonPassInstructionsDialog)
