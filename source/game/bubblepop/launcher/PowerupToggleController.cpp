/*
 * Connects the powerup switches to the launcher, and lets other code flip them by the bubble they
 * stand for. OnCreated has to run before a switch changes, because Setup is what subscribes each
 * one to its own toggle.
 */
#include "PowerupToggleController.h"

#include "ShooterObject.h"

#include <algorithm>

REGISTER_COMPONENT(BubblePop::PowerupToggleController)

namespace BubblePop
{
void PowerupToggleController::OnCreated()
{
    Instance = this;
    for (const Ref<PowerupToggleUI>& toggle : _toggles)
        toggle->Setup(_currentShooterObj);
}

void PowerupToggleController::ToggleOff(int specialBubble, bool onlyColor)
{
    const auto toggle = std::ranges::find_if(_toggles, [=](const Ref<PowerupToggleUI>& candidate)
                                             { return candidate->SpecialBubbleValue() == specialBubble; });
    // A bubble that has no switch here is ignored.
    if (toggle != _toggles.end())
        (*toggle)->Toggle(false, onlyColor);
}

void PowerupToggleController::SetAllToggles(bool turnOn, bool onlyColor)
{
    for (const Ref<PowerupToggleUI>& toggle : _toggles)
        toggle->Toggle(turnOn, onlyColor);
}
}
