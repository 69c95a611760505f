/*
 * Registers the simple icon, whose behaviour comes from BaseEventIcon.
 */
#include "SimpleEventIcon.h"

#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "game/common/ui/hud/TimerView.h"

REGISTER_COMPONENT(Common::SimpleEventIcon)
